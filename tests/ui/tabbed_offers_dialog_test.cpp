#include "ui/tabbed_offers_dialog.h"
#include "core/device/addressable_manager.h"
#include "tests/support/screen_test.h"

namespace {

// Refuses the tab of 3, and writes down what it hears.
struct Bazaar final : TabbedOffersDialog {
  Bazaar() : TabbedOffersDialog({"bazaar_tab_", "bazaar_page_", {350, 240}, "Pages"}) {}
  void Open(const std::vector<int>& ids) {
    std::vector<Offer> offers;
    for (int id : ids) offers.push_back({id, id == 2 ? "missing" : "plain"});
    Build(offers);
  }
  bool FillTab(OfferTabLayout& tab, int id) override {
    tab.SetTitle(std::to_string(id));
    return id != 3;
  }
  bool FillPage(Node& page, int id) override {
    heard += "page" + std::to_string(id) + (page.IsActive() ? " seen " : " ");
    return id != 5;
  }
  void HandleLook(int id, bool isFirst) override {
    heard += (isFirst ? "new" : "again") + std::to_string(id) + " ";
  }
  std::string heard;
};
REGISTER(Bazaar, TabbedOffersDialog);

struct TabbedOffersTest : ScreenTest {
  TabbedOffersTest() {
    WriteLayout("Bazaar", R"(<Bazaar anchor="stretch"><Node name="Tab"><ScrollView name="List" size="350 400">
        <VerticalGroup name="Content" anchor="stretch-top" with="SizeFitter" SizeFitter.fit="height"/></ScrollView></Node>
        <Node name="Pages" x="600" size="800 600"/></Bazaar>)");
    WriteLayout("bazaar_tab_plain", R"(<OfferTabLayout size="350 240" with="Image"><TextView name="Title"/>
        <Node name="Indicator"/></OfferTabLayout>)");
    WriteLayout("bazaar_page_plain", R"(<Node size="800 600"><Node name="Thing"/></Node>)");
    AddressableManager::GetInstance()
        ->StartRemoteAddressable();  // without servers nobody waits for a download
    bazaar = BaseController::CreateDialog<Bazaar>();
  }
  std::string Open(const std::vector<int>& ids) {
    bazaar->Open(ids);
    Wait(0.5f);
    return Take();
  }
  std::string Take() { return std::exchange(bazaar->heard, ""); }
  std::vector<Node*> GetTabs() const {
    return bazaar->Find<ScrollView>("Tab/List").GetContent().GetChildren();
  }
  std::string GetTitles() const {
    std::string titles;
    for (Node* place : GetTabs()) {
      titles += ViewUtils::Find<TextView>(*place, "Title")->GetText();
      titles += ViewUtils::Find<Node>(*place, "Indicator")->IsActive() ? "! " : " ";
    }
    return titles;
  }
  bool IsPageSeen() const {
    const Node* thing = bazaar->Find<Node>("Pages").FindBelow("Thing");
    return thing && thing->IsActiveInHierarchy();
  }

  Handle<Bazaar> bazaar;
};

TEST_F(TabbedOffersTest, WhatCannotBeShownIsLeftOutAndTheChosenOneStays) {
  EXPECT_EQ(Open({2, 1, 3, 4, 5}), "new1 page1 ");
  EXPECT_EQ(GetTitles(), "1! 4 5 ");
  EXPECT_TRUE(IsPageSeen());
  Tap(*GetTabs()[1]);
  Wait(0.5f);
  Tap(*GetTabs()[1]);
  Wait(0.5f);
  EXPECT_EQ(Take(), "new4 page4 ");
  EXPECT_EQ(Open({5, 4}), "again4 page4 ");
  EXPECT_EQ(GetTitles(), "5 4! ");
  EXPECT_EQ(Open({1, 5}), "again1 page1 ");
  bazaar->Choose(5);
  Wait(0.5f);
  EXPECT_FALSE(IsPageSeen());  // it refuses
}

TEST_F(TabbedOffersTest, AnOlderBuildIsDroppedAndNothingLeftClosesIt) {
  bazaar->Open({1, 2});
  bazaar->Choose(4);
  EXPECT_EQ(Open({1, 2, 4}), "new4 page4 ");
  EXPECT_EQ(GetTitles(), "1 4! ");
  bazaar->Open({2, 3});
  Wait(0.5f);
  EXPECT_FALSE(bazaar);
}

}  // namespace
