#pragma once

#include <functional>

#include "model/account/user_records.h"
#include "ui/base_dialog.h"
#include "ui/recycler_view.h"
#include "ui/widgets/input_field.h"
#include "ui/widgets/text_view.h"

// A country of the grid.
class CountryListItemLayout final : public BaseController {
 public:
  static inline const Event<Ref<Country>> EVENT_COUNTRY_ITEM_SELECTED;

  void SetData(const Ref<Country>& country);
  void SetListeners() override;

 private:
  void Refresh();

  Child<View> vThis{this, ""};
  Child<Node> trSelected{this, "Selected"};
  Child<Image> imgFlag{this, "Image"};
  Child<TextView> tvName{this, "Name"};

  Ref<Country> mCountry;
};

// A row of them, which hides what it has no country for.
class CountryListRowLayout final : public BaseListItemLayout {
 public:
  void SetItemData(const List<Ref<Country>>& countries);
  void BindViews() override;

 private:
  std::vector<Handle<CountryListItemLayout>> countryItems;
};

class SelectCountryListAdapter final : public BaseAdapter {
 public:
  static constexpr int ITEM_COUNT_PER_ROW = 5;

  explicit SelectCountryListAdapter(List<Ref<Country>>& countries) : mCountries(countries) {}
  int GetCount() const override;
  void Clear() override { mCountries.clear(); }
  std::string GetViewPrefabName(int dataIndex) override { return "CountryListRowLayout"; }
  float GetViewSize(CellScroller& scroller, int dataIndex) override { return 240; }
  void BindView(Cell& cell, int dataIndex) override;

 private:
  List<Ref<Country>>& mCountries;
};

// Lets the player choose a country, with a search by name. Whoever opens it says what the choice is for.
class SelectCountryDialog final : public BaseDialog, public InputField::ValueChangeListener {
 public:
  using CountryAction = std::function<void(const Ref<Country>& country)>;

  // With -1 nothing is chosen yet. One that can't be cancelled closes with a choice only.
  static SelectCountryDialog& Show(ControllerOwner* activity, int selectedCountryId, bool isCancelable);
  void SetAction(CountryAction action) { mOnCountrySelectedAction = std::move(action); }
  void SetSelectedCountryId(int selectedCountryId);

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;

 private:
  void Select(const Ref<Country>& country);
  void RefreshSearchList();
  void Confirm();

  Child<View> btnOk{this, "OkButton"};
  Child<InputField> ifSearch{this, "SearchInput"};
  Child<RecyclerView> recyclerView{this, "List"};
  Child<Node> trNoResult{this, "NoResult"};

  CountryAction mOnCountrySelectedAction;
  Ref<Country> mSelectedCountry;
  List<Ref<Country>> mFilteredCountries;
  SelectCountryListAdapter mSelectCountryListAdapter{mFilteredCountries};
};
