/*
 * Loads tabs and pages by the offers' keys and keeps late arrivals from disturbing what is shown.
 * Build starts a load for each offer, HandleTabLoaded counts the results, good or bad, and the
 * last one leads to HandleAllTabsLoaded, which makes the choice; Choose then loads the page.
 * Results that come too late are recognised by mBuild for tabs and by mChosen for pages.
 */
#include "ui/tabbed_offers_dialog.h"

#include <algorithm>

#include "core/tools/layout_extension.h"
#include "ui/fx.h"
#include "ui/widgets/addressable_prefab_view.h"

REGISTER(TabbedOffersDialog, BaseDialog);

TabbedOffersDialog::TabbedOffersDialog(const Templates& templates)
    : trPages(this, templates.pages), mTemplates(templates) {}

// ---- Tabs

void TabbedOffersDialog::Build(std::vector<Offer> offers) {
  for (Node* tab : svTabs->GetContent().GetChildren()) tab->Destroy();
  mOffers = std::move(offers);
  mTabs.clear();
  mLoadedCount = 0;
  mBuild++;
  if (mOffers.empty()) return Hide();
  // Goes through a copy: should the last tab arrive at once, HandleAllTabsLoaded erases from
  // mOffers while this loop still runs.
  for (const Offer& offer : std::vector(mOffers)) LoadTab(offer);
}

void TabbedOffersDialog::LoadTab(const Offer& offer) {
  auto& view = CreatePrefab<AddressablePrefabView>(&svTabs->GetContent());
  SetSize(view, mTemplates.tabSize.x, mTemplates.tabSize.y);
  Node& place = view.GetNode();
  // Holds the number of its own build, which no longer equals mBuild once Build has run again. A
  // failed load comes here too, with null, so that it is counted.
  auto finish = [=, this, &place, build = mBuild](Node* tab) {
    if (build == mBuild) HandleTabLoaded(place, tab, offer);
  };
  view.SetPrefab(mTemplates.tab + offer.key, finish, [finish] { finish(nullptr); });
}

void TabbedOffersDialog::HandleTabLoaded(Node& place, Node* node, const Offer& offer) {
  auto* tab = node ? node->GetComponent<OfferTabLayout>() : nullptr;
  if (tab && FillTab(*tab, offer.id)) {
    tab->SetVisible(true);
    tab->SetSelected(false);
    tab->SetOnClickAction([this, id = offer.id] {
      if (id != mChosen) Choose(id);
    });
    mTabs[offer.id] = *tab;
  } else {
    // The offer itself stays in mOffers for now, as the count below is compared with the size of
    // that list.
    place.Destroy();
  }
  if (++mLoadedCount == mOffers.size()) HandleAllTabsLoaded();
}

void TabbedOffersDialog::HandleAllTabsLoaded() {
  std::erase_if(mOffers, [this](const Offer& offer) { return !mTabs.contains(offer.id); });
  if (mOffers.empty()) return Hide();
  Choose(mTabs.contains(mChosen) ? mChosen : mOffers.front().id);
  InvokeActionInNextFrame({this, &TabbedOffersDialog::ScrollToChosenTab},
                          true);  // the old tabs are gone then
}

void TabbedOffersDialog::ScrollToChosenTab() {
  const auto chosen = std::ranges::find(mOffers, mChosen, &Offer::id);
  if (chosen == mOffers.end() || mOffers.size() < 2) return;
  RebuildLayout(*svTabs);
  // Runs from 1 at the first tab to 0 at the last: the third of five gives 1 - 2/4 = 0.5. A single
  // offer would divide by zero, hence the return above.
  svTabs->SetNormalizedPosition(1 - float(chosen - mOffers.begin()) / float(mOffers.size() - 1));
}

// ---- The chosen one

void TabbedOffersDialog::Choose(int id) {
  mChosen = id;
  for (const auto& [tabId, tab] : mTabs) tab->SetSelected(tabId == id);
  const auto offer = std::ranges::find(mOffers, id, &Offer::id);
  // Until every tab is counted the choice is only noted; HandleAllTabsLoaded calls Choose again.
  if (offer == mOffers.end() || mLoadedCount < mOffers.size()) return;
  // The second value of insert is true only for an id that wasn't in the set yet.
  HandleLook(id, mSeen.insert(id).second);
  LoadPage(*offer);
}

void TabbedOffersDialog::LoadPage(const Offer& offer) {
  for (Node* page : trPages->GetNode().GetChildren()) page->Destroy();
  const Vec2 size = trPages->GetSize();
  AddressablePrefabView::Create(trPages->GetNode(), mTemplates.page + offer.key, false, size.x, size.y,
                                [this, id = offer.id](Node* page) { ShowPage(*page, id); });
}

void TabbedOffersDialog::ShowPage(Node& page, int id) {
  page.SetActive(false);
  if (id != mChosen || !FillPage(page, id)) return;
  page.SetActive(true);
  Fx::Punch(page, 0.05f);
}
