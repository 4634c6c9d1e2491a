#include "ui/groups/group_form_dialog.h"

#include "core/tools/number_extension.h"
#include "core/tools/string_extension.h"
#include "core/tools/validation_utils.h"
#include "engine/characters.h"
#include "model/account/user_records.h"
#include "ui/toast.h"
#include "ui/widgets/flag_icon.h"

REGISTER(GroupFormDialog, BaseDialog);

namespace {

std::string Clean(const std::string& text) { return Trim(ValidationUtils::ClearHtmlTags(Trim(text), true)); }

}  // namespace

void GroupFormDialog::ShowFounding(const char* titleKey, int price, const Ref<Country>& country) {
  tvTitle->SetString(titleKey);
  ifDescription->SetText(GetString(mRules.defaultDescriptionKey));
  btnSave->SetVisible(false);
  priceLayout->SetData(PriceType::GEM, ToStringFormatted(price));
  SetCountry(country);
}

void GroupFormDialog::ShowSettings(const char* titleKey, const Text& name, const Text& description) {
  tvTitle->SetString(titleKey);
  ifName->SetText(name);
  ifDescription->SetText(description);
  btnCreate->SetVisible(false);
}

void GroupFormDialog::SetCountry(const Ref<Country>& country) {
  mCountry = country;
  ShowFlag(*imgFlag, FlagNameOf(country));
}

std::string GroupFormDialog::GetName() const { return Clean(ifName->GetText()); }

std::string GroupFormDialog::GetDescription() const {
  const std::string description = Clean(ifDescription->GetText());
  return description.empty() ? GetString(mRules.defaultDescriptionKey) : description;
}

bool GroupFormDialog::IsValid() const {
  auto read = [this](const std::string& text) {
    return mRules.areColorsCounted ? text : Trim(ValidationUtils::ClearHtmlTags(text, false));
  };
  const std::string name = read(GetName()), description = read(GetDescription());
  std::string fault;
  if (CountUtf16(name) < mRules.leastName || CountUtf16(name) > mRules.mostName)
    fault = GetString(mRules.nameLengthKey, mRules.leastName, mRules.mostName);
  else if (CountUtf16(description) > mRules.mostDescription)
    fault = GetString(mRules.descriptionLengthKey, mRules.mostDescription);
  else if (ValidationUtils::IsContainsBadword(name))
    fault = GetString(mRules.nameBadwordKey);
  else if (ValidationUtils::IsContainsBadword(description))
    fault = GetString(mRules.descriptionBadwordKey);
  if (!fault.empty()) Toast::Show(fault);
  return fault.empty();
}
