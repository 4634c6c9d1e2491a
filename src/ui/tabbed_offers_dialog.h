#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/scroll_view.h"
#include "ui/base_dialog.h"
#include "ui/offer_tab_layout.h"

// What the servers offer for a while: a tab for each, and the page of the chosen one. Both are templates that the data
// name by a key: "bundle_tab_KEY" and "bundle_content_KEY". A dialog of this kind says what there is, and fills them.
//
//   1. Build makes the tabs, in the order of the offers whatever arrives when. An older build that is still loading is
//      dropped.
//   2. An offer whose tab is missing or refuses it is left out. When nothing is left, the dialog hides.
//   3. The chosen offer stays chosen as long as it is there; otherwise the first one is.
//   4. Its page is filled while it is hidden, and springs up unless it refuses.
//
// The layout has the tabs' list at "Tab/List", which may be hidden, and a node of the pages' size.
class TabbedOffersDialog : public BaseDialog {
 public:
  static constexpr int NONE = -1;

  void Choose(int id);  // also before the tabs are there

 protected:
  struct Offer {
    int id;
    std::string key;
  };
  struct Templates {
    const char *tab, *page;  // what their names begin with
    Vec2 tabSize;
    const char* pages;  // the node that the chosen page is put into
  };
  explicit TabbedOffersDialog(const Templates& templates);

  void Build(std::vector<Offer> offers);

  // False when the template can't show it. The page hears of it before it is there: what it posts runs then.
  virtual bool FillTab(OfferTabLayout& tab, int id) = 0;
  virtual bool FillPage(Node& page, int id) = 0;
  // The player looks at it, for the first time since the dialog has opened or once more.
  virtual void HandleLook(int id, bool isFirst) {}

 private:
  void LoadTab(const Offer& offer);
  void HandleTabLoaded(Node& place, Node* tab, const Offer& offer);
  void HandleAllTabsLoaded();
  void LoadPage(const Offer& offer);
  void ShowPage(Node& page, int id);
  void ScrollToChosenTab();

  Child<ScrollView> svTabs{this, "Tab/List"};
  Child<Rectangle> trPages;

  const Templates mTemplates;
  std::vector<Offer> mOffers;
  std::map<int, Handle<OfferTabLayout>> mTabs;  // by the offers' ids
  std::set<int> mSeen;
  int mChosen = NONE;
  int mBuild = 0;  // counts them
  size_t mLoadedCount = 0;
};
