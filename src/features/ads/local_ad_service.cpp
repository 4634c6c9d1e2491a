/*
 * Plays an ad network inside the game: loads end on a timer, and LocalAdCard and LocalAdView draw
 * the adverts. Start must come first, since it makes the clock node that the load timers hang on.
 * A load passes from mLoading to mReady, Show then uncovers a view or opens a card, and all news
 * leaves through Say. Orders from the phone inbox set mOrder, which can make loads or shows fail
 * or silence the news.
 */
#include <set>

#include "engine/canvas.h"
#include "engine/node.h"
#include "engine/tween.h"
#include "features/ads/ad_service.h"
#include "features/ads/local_ads.h"
#include "features/notices/phone_inbox.h"
#include "ui/alert_dialog.h"

namespace {

const float LOADING_SECONDS = 0.5f, VIEW_SECONDS = 30;

// It fails when it is told to: servers/README.md has the words.
class LocalAdService final : public AdService {
 public:
  void Start(const Settings& settings, Action onStarted, Tell tell) override {
    mSettings = settings;
    mTell = std::move(tell);
    mReady.clear();
    mLoading.clear();
    mOrder.clear();
    Node& clock = Node::Create("AdService");
    // Loads that are under way must end even if the scene changes meanwhile.
    clock.SurviveSceneChanges();
    mClock = clock;
    PhoneInbox::Watch("ads", [this](const std::string& order) { Obey(order); });
    Tween::After(clock, LOADING_SECONDS, std::move(onStarted));
  }

  void Load(AdType adType) override {
    // A second request for a type that is still loading is dropped, so one timer answers both.
    if (!mLoading.insert(adType).second) return;
    Tween::After(*mClock, LOADING_SECONDS, [=, this] { FinishLoad(adType); });
  }

  bool IsReady(AdType adType) const override { return mReady.contains(adType); }

  void Show(AdType adType) override {
    if (IsView(adType)) {
      mViews[adType]->GetNode().SetActive(true);
      // Erase gives 1 only for the first showing after a load, so hiding a view and showing it
      // again doesn't report PAID twice.
      if (mUnpaidViews.erase(adType)) Say(adType, AdNews::PAID);
      return;
    }
    if (mOrder == "silence") return;
    // A load is good for one card. It is used up even when the order below makes the showing fail.
    mReady.erase(adType);
    if (mOrder == "display") return Say(adType, AdNews::SHOW_FAILED, "told to fail");
    const bool isRewarded = adType == AdType::REWARDED;
    LocalAdCard::Show(
        isRewarded, [=, this] { Say(adType, AdNews::CLICKED); },
        [=, this](bool isWatched) {
          // A phone's game stands still under an ad, and hears of the reward when it goes on.
          if (isRewarded && isWatched) Say(adType, AdNews::EARNED);
          Say(adType, AdNews::CLOSED);
        });
    Say(adType, AdNews::SHOWN);
    Say(adType, AdNews::PAID);
  }

  void Hide(AdType adType) override {
    if (mViews[adType]) mViews[adType]->GetNode().SetActive(false);
  }
  void Move(AdType adType, AdPosition position) override {
    mPositions[adType] = position;
    if (mViews[adType]) mViews[adType]->SetPosition(position);
  }
  void Destroy(AdType adType) override {
    if (mViews[adType]) mViews[adType]->Destroy();
  }

  void ShowDebugger() override {
    std::string lines = "Order: " + (mOrder.empty() ? "none" : mOrder) +
                        "\nConsent: " + (mSettings.isConsentGiven ? "yes" : "no");
    for (const auto& [adType, unit] : mSettings.adUnitIdentifiers)
      lines += "\n" + std::string(GetName(adType)) + " " + unit + (mReady.contains(adType) ? ": ready" : "");
    AlertDialog::Show("Test network", lines).GetNode().GetComponent<Canvas>()->SetSortingOrder(10001);
  }

 private:
  static bool IsView(AdType adType) { return adType == AdType::BANNER || adType == AdType::MREC; }

  void Obey(const std::string& order) {
    mOrder.clear();
    // The start of the text decides, so "display now" counts as "display". Unknown text leaves the
    // order empty, which brings normal service back.
    for (const char* known : {"none", "load", "display", "silence"})
      if (order.starts_with(known)) mOrder = known;
    if (mOrder == "none") mReady.clear();
  }

  void Say(AdType adType, AdNews news, const std::string& error = "") const {
    if (mOrder == "silence") return;
    const double revenue = IsView(adType) ? 0.0005 : 0.01;
    // Each type that has news needs an entry in adUnitIdentifiers, as at() throws without one.
    mTell(adType, news, {"Test network", revenue, mSettings.adUnitIdentifiers.at(adType), ""}, error);
  }

  void FinishLoad(AdType adType) {
    mLoading.erase(adType);
    if (mOrder == "silence") return;
    if (mOrder == "none" || mOrder == "load") return Say(adType, AdNews::LOAD_FAILED, "told to fail");
    mReady.insert(adType);
    if (IsView(adType)) mUnpaidViews.insert(adType);
    // The view is made by the first load that succeeds and kept for later ones, so its repeating
    // timer is started once.
    if (IsView(adType) && !mViews[adType]) CreateView(adType);
    Say(adType, AdNews::LOADED);
  }

  void CreateView(AdType adType) {
    LocalAdView& view = LocalAdView::Create(adType, [=, this] { Say(adType, AdNews::CLICKED); });
    // Move may have come before the view existed. Without any Move the map gives position 0, the
    // top left.
    view.SetPosition(mPositions[adType]);
    mViews[adType] = view;
    Tween::After(view, VIEW_SECONDS, [=, this] { ChangeView(adType); }).Loops(Tween::ENDLESS);
  }

  void ChangeView(AdType adType) {
    if (!mViews[adType]->GetNode().IsActive()) return;
    // Under an order the change counts as a new load: with "load" a visible view reports
    // LOAD_FAILED every 30 seconds.
    if (!mOrder.empty()) return FinishLoad(adType);
    mViews[adType]->ShowNext();
    Say(adType, AdNews::PAID);
  }

  Settings mSettings;
  Tell mTell;
  std::string mOrder;
  std::set<AdType> mLoading, mReady, mUnpaidViews;
  std::map<AdType, AdPosition> mPositions;
  std::map<AdType, Handle<LocalAdView>> mViews;
  Handle<Node> mClock;
};

}  // namespace

std::unique_ptr<AdService> AdService::sInstance = std::make_unique<LocalAdService>();
