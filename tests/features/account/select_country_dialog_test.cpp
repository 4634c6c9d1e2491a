#include "features/account/select_country_dialog.h"

#include "features/samples/sample_world.h"
#include "tests/support/screen_test.h"
#include "ui/toast.h"

namespace {

struct SelectCountryDialogTest : ScreenTest {
  SelectCountryDialogTest() {
    FillWorldWithSamples();
    BaseController::CreatePrefab("SceneRoot", nullptr);
  }
  static std::string GetShown(const SelectCountryDialog& dialog) {
    std::string names;
    for (Cell* cell : dialog.Find<RecyclerView>("List").GetCells()) {
      for (Node* item :
           static_cast<CountryListRowLayout*>(cell)->GetNode().FindChild("Countries")->GetChildren()) {
        if (item->IsActive()) names += item->FindChild("Name")->GetComponent<Label>()->GetText() + " ";
      }
    }
    return names;
  }
  void Search(const SelectCountryDialog& dialog, const std::string& text) {
    dialog.Find<InputField>("SearchInput").SetText(text, true);
    Wait(0.5f);
  }
};

TEST_F(SelectCountryDialogTest, AChoiceOutlivesTheSearchThatHidesIt) {
  std::string chosen;
  auto& dialog = SelectCountryDialog::Show(nullptr, -1, false);
  dialog.SetAction([&](const Ref<Country>& country) { chosen = country->name; });
  Wait(1);
  Tap(dialog.Find<Node>("OkButton"));
  EXPECT_TRUE(Toast::GetCurrent()) << "it can't be left without a choice";
  PressBack();
  ASSERT_FALSE(dialog.IsDestroyed());

  Search(dialog, " AR");  // in any place, whatever the case
  EXPECT_EQ(GetShown(dialog), "ARGENTINA DENMARK ");
  Tap(dialog.Find<Node>("Country2"));
  Wait(0.5f);
  Search(dialog, "Turkey");
  EXPECT_EQ(GetShown(dialog), "TÜRKIYE ");
  Search(dialog, "xyz");
  EXPECT_EQ(GetShown(dialog), "");
  EXPECT_TRUE(dialog.Find<Node>("NoResult").IsActive());
  Handle<SelectCountryDialog> open = dialog;
  Tap(dialog.Find<Node>("OkButton"));
  EXPECT_EQ(chosen, "Denmark");
  EXPECT_FALSE(open);
}

}  // namespace
