#include "features/account/select_country_dialog.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/string_extension.h"
#include "core/tools/string_key.h"
#include "features/account/country_manager.h"
#include "model/known.h"
#include "ui/toast.h"

REGISTER(CountryListItemLayout, BaseController).Needs<View>();
REGISTER(CountryListRowLayout, BaseListItemLayout);
REGISTER(SelectCountryDialog, BaseDialog);

namespace {

// What people also call a country, by its code.
const std::pair<std::string_view, std::string_view> OTHER_NAMES[] = {
    {"CZ", "czech republic"}, {"GB", "england"}, {"GB", "great britain"}, {"GB", "northern ireland"},
    {"GB", "scotland"},       {"GB", "uk"},      {"GB", "wales"},         {"NL", "holland"},
    {"TR", "turkey"},         {"TR", "turkiye"}, {"US", "america"},       {"US", "usa"},
};

bool IsMeant(const Country& country, const std::string& wanted) {
  return ToLower(country.name).find(wanted) != std::string::npos ||
         std::ranges::any_of(OTHER_NAMES, [&](const auto& other) {
           return country.countryCode == other.first && other.second.starts_with(wanted);
         });
}

}  // namespace

// ---- The grid

void CountryListItemLayout::SetListeners() {
  BaseController::SetListeners();
  vThis->SetOnClickAction([this] {
    trSelected->SetActive(true);
    mCountry->isSelected = true;
    SendEvent(EVENT_COUNTRY_ITEM_SELECTED, mCountry);
  });
}

void CountryListItemLayout::SetData(const Ref<Country>& country) {
  mCountry = country;
  Post({this, &CountryListItemLayout::Refresh});
}

void CountryListItemLayout::Refresh() {
  trSelected->SetActive(mCountry->isSelected);
  tvName->SetText(ToUpperLocalized(mCountry->name));
  imgFlag->SetSprite(GetSpriteFromAtlas(mCountry->flagName, AtlasType::FLAG));
}

void CountryListRowLayout::BindViews() {
  BaseListItemLayout::BindViews();
  GetNode().Walk([this](Node& node) {
    if (auto* item = node.GetComponent<CountryListItemLayout>()) countryItems.emplace_back(item);
  });
}

void CountryListRowLayout::SetItemData(const List<Ref<Country>>& countries) {
  Post([=, this] {
    for (size_t i = 0; i < countryItems.size(); i++) {
      bool isThere = i < countries.size();
      if (isThere) countryItems[i]->SetData(countries[i]);
      countryItems[i]->GetNode().SetActive(isThere);
    }
  });
}

int SelectCountryListAdapter::GetCount() const {
  return (int(mCountries.size()) + ITEM_COUNT_PER_ROW - 1) / ITEM_COUNT_PER_ROW;
}

void SelectCountryListAdapter::BindView(Cell& cell, int dataIndex) {
  auto first = mCountries.begin() + dataIndex * ITEM_COUNT_PER_ROW;
  auto count = std::min<std::ptrdiff_t>(ITEM_COUNT_PER_ROW, mCountries.end() - first);
  List<Ref<Country>> row;
  row.assign(first, first + count);
  static_cast<CountryListRowLayout&>(cell).SetItemData(row);
}

// ---- The dialog

SelectCountryDialog& SelectCountryDialog::Show(ControllerOwner* activity, int selectedCountryId,
                                               bool isCancelable) {
  auto& dialog = CreateDialog<SelectCountryDialog>(activity);
  dialog.SetCancelable(isCancelable);
  dialog.SetSelectedCountryId(selectedCountryId);
  return dialog;
}

void SelectCountryDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(CountryListItemLayout::EVENT_COUNTRY_ITEM_SELECTED, &SelectCountryDialog::Select);
}

void SelectCountryDialog::AssignObjects() {
  BaseDialog::AssignObjects();
  mFilteredCountries = known.countries.GetAll();
}

void SelectCountryDialog::SetListeners() {
  BaseDialog::SetListeners();
  ifSearch->SetValueChangeListener(this);
  btnOk->SetOnClickAction({this, &SelectCountryDialog::Confirm});
}

void SelectCountryDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  recyclerView->SetAdapter(mSelectCountryListAdapter);
}

void SelectCountryDialog::SetSelectedCountryId(int selectedCountryId) {
  for (const Ref<Country>& country : mFilteredCountries) {
    country->isSelected = country->id == selectedCountryId;
    if (country->isSelected) mSelectedCountry = country;
  }
}

// The mark goes with the country, which a search may hide meanwhile.
void SelectCountryDialog::Select(const Ref<Country>& selected) {
  for (const Ref<Country>& country : known.countries.GetAll()) country->isSelected = false;
  mSelectedCountry = selected;
  mSelectedCountry->isSelected = true;
  recyclerView->NotifyDataSetChanged();
}

void SelectCountryDialog::OnInputValueChange(InputField& inputField, const std::string& text) {
  const float SEARCH_DELAY = 0.3f;  // seconds without another letter
  InvokeDelayedAction(SEARCH_DELAY, {this, &SelectCountryDialog::RefreshSearchList}, true);
}

void SelectCountryDialog::RefreshSearchList() {
  std::string wanted = ToLower(ifSearch->GetText());
  mFilteredCountries.clear();
  for (const Ref<Country>& country : known.countries.GetAll()) {
    if (IsMeant(*country, wanted)) mFilteredCountries.push_back(country);
  }
  trNoResult->SetActive(mFilteredCountries.empty());
  recyclerView->Reload();
}

void SelectCountryDialog::Confirm() {
  if (!mSelectedCountry && !IsCancelable()) {
    return Toast::Show(GetString(StringKey::SELECT_COUNTRY_DIALOG_YOU_MUST_SELECT_COUNTRY_MESSAGE));
  }
  if (mSelectedCountry && mOnCountrySelectedAction) mOnCountrySelectedAction(mSelectedCountry);
  Hide();
}
