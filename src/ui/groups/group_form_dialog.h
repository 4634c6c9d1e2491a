#pragma once

#include "engine/image.h"
#include "ui/base_dialog.h"
#include "ui/widgets/input_field.h"
#include "ui/widgets/price_layout.h"
#include "ui/widgets/text_area.h"
#include "ui/widgets/text_view.h"

struct Country;

// Where a group is founded, or its settings are changed. Whatever else a kind of group asks for, its dialog adds. What is wrong
// with the words is said before anything is sent.
class GroupFormDialog : public BaseDialog {
 protected:
  struct Rules {
    size_t leastName, mostName, mostDescription;  // in UTF-16 units
    bool areColorsCounted;                        // the tags that colour a text belong to it
    const char *nameLengthKey, *descriptionLengthKey, *nameBadwordKey, *descriptionBadwordKey;
    const char* defaultDescriptionKey;
  };
  explicit GroupFormDialog(const Rules& rules) : mRules(rules) {}

  // With the default description. Only founding costs something, and is for a country that can be chosen.
  void ShowFounding(const char* titleKey, int price, const Ref<Country>& country);
  void ShowSettings(const char* titleKey, const Text& name, const Text& description);
  void SetCountry(const Ref<Country>& country);

  bool IsValid() const;  // says so if not
  std::string GetName() const;
  std::string GetDescription() const;  // the default one in place of none

  Child<View> btnCreate{this, "CreateButton"}, btnSave{this, "SaveButton"}, vCountry{this, "Country"};
  Ref<Country> mCountry;

 private:
  Child<TextView> tvTitle{this, "Title/Text"};
  Child<InputField> ifName{this, "Name/InputField"};
  Child<TextArea> ifDescription{this, "Description/TextArea"};
  Child<Image> imgFlag{this, "Country/Flag"};
  Child<PriceLayout> priceLayout{this, "CreateButton/PriceLayout"};
  const Rules mRules;
};
