/*
 * Builds the adverts that the game draws itself: a card over the whole screen with a countdown,
 * and a small view for banners and rectangles. Both take their pictures and texts from one table
 * through ShowNextAdvert. For a card, PrepareUi notes the start time, OnUpdate counts down until
 * FinishTime, and Close destroys the card and then tells the caller whether the time had run out.
 */
#include "features/ads/local_ads.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/rectangle.h"

REGISTER(LocalAdCard, BaseLayer);
REGISTER(LocalAdView, BaseController);

namespace {

struct Advert {
  const char* picture;
  const char* headline;
  const char* slogan;  // the same on one line
  unsigned outline;
};

const Advert ADVERTS[] = {
    {"tuskadent", "TEETH LIKE<br>MINE NEED<br><size=220><color=#FFE14A>MORE.</color></size>",
     "TEETH LIKE MINE NEED MORE.", 0x044B42},
    {"woollow", "HARD HEAD?<br>SOFT<br><size=220><color=#FFE14A>PILLOW.</color></size>",
     "HARD HEAD? SOFT PILLOW.", 0x1E0F5C},
    {"bubblubb", "LIFE IS TOO<br>DRY. ADD<br><size=220><color=#FFE14A>FOAM.</color></size>",
     "LIFE IS TOO DRY. ADD FOAM.", 0x5E0F44},
    {"squeaknot", "ONE DROP.<br>ZERO<br><size=220><color=#FFE14A>SQUEAKS.</color></size>",
     "ONE DROP. ZERO SQUEAKS.", 0x7A2A00},
};

void ShowNextAdvert(const BaseController& ad, bool isLong) {
  // Cards and views share this counter and so take turns. With four adverts the fifth call shows
  // the first again.
  static size_t sNext = 0;
  const Advert& advert = ADVERTS[sNext++ % std::size(ADVERTS)];
  ad.Find<Image>("Ground").SetSpriteName(std::string("advert_ground_") + advert.picture);
  ad.Find<Image>("Picture").SetSpriteName(std::string("advert_") + advert.picture);
  auto& text = ad.Find<Label>("Headline");
  text.SetText(isLong ? advert.headline : advert.slogan);
  text.SetOutline(Color::Rgb(advert.outline));
}

}  // namespace

// ---- Over the whole screen

LocalAdCard& LocalAdCard::Show(bool isRewarded, Action onClick, std::function<void(bool)> onClosed) {
  auto& card = CreatePrefab<LocalAdCard>(nullptr, true);
  card.GetNode().SurviveSceneChanges();
  card.mIsRewarded = isRewarded;
  card.mOnClick = std::move(onClick);
  card.mOnClosed = std::move(onClosed);
  return card;
}

void LocalAdCard::SetListeners() {
  BaseLayer::SetListeners();
  vGround->SetOnClickAction({this, &LocalAdCard::Click});
  vGround->SetClickScaleAnimationEnabled(false);
  btnClose->SetOnClickAction({this, &LocalAdCard::Close});
  Keyboard::SetTarget(this);
}

void LocalAdCard::PrepareUi() {
  BaseLayer::PrepareUi();
  GetNode().GetComponent<Canvas>()->SetSortingOrder(10002);
  ShowNextAdvert(*this, true);
  // A rewarded card can be left from the start. An interstitial gets its button from FinishTime,
  // after 5 seconds.
  btnClose->SetVisible(mIsRewarded);
  trEarned->SetActive(false);
  mStart = Clock::GetTime();
  mTapGuard.Start();
}

void LocalAdCard::OnUpdate() {
  BaseLayer::OnUpdate();
  if (mIsWatched || !IsOnStartCalled()) return;
  const float duration = mIsRewarded ? REWARDED_DURATION : INTERSTITIAL_DURATION;
  // Of a rewarded card's 10 seconds, 5.7 are left after 4.3: the ring is 0.57 full and the text,
  // rounded up, says 6. The lower bound makes the end exactly 0, which the comparison below relies
  // on.
  const float left = std::max(0.f, duration - float(Clock::GetTime() - mStart));
  imgRing->SetFillAmount(left / duration);
  tvSeconds->SetText(std::to_string(std::lround(std::ceil(left))));
  if (left == 0) FinishTime();
}

void LocalAdCard::FinishTime() {
  mIsWatched = true;
  trTime->SetActive(false);
  trEarned->SetActive(mIsRewarded);
  btnClose->SetVisible(true);
}

void LocalAdCard::KeyPressed(Key key, char, bool, bool) {
  // Unlike the button of a rewarded card, the key does nothing until the time is over.
  if (key == Key::ESCAPE && mIsWatched) Close();
}

void LocalAdCard::Click() {
  if (!mTapGuard.IsSecondTap()) mOnClick();
}

void LocalAdCard::Close() {
  // A card that is already destroyed stops here, so mOnClosed runs at most once. It is called
  // after Destroy, so the object must outlive that call.
  if (IsDestroyed() || mTapGuard.IsSecondTap()) return;
  Destroy();
  mOnClosed(mIsWatched);
}

void LocalAdCard::OnDestroyed() {
  BaseLayer::OnDestroyed();
  // Another target may have taken the keys since, and it must keep them.
  if (Keyboard::GetTarget() == this) Keyboard::SetTarget(nullptr);
}

// ---- Beside the game

LocalAdView& LocalAdView::Create(AdType adType, Action onClick) {
  const char* prefab = adType == AdType::BANNER ? "LocalAdBanner" : "LocalAdMRec";
  auto& view = CreatePrefab<LocalAdView>(prefab, nullptr, true);
  view.GetNode().SurviveSceneChanges();
  view.vAd->SetOnClickAction(std::move(onClick));
  view.vAd->SetClickScaleAnimationEnabled(false);
  view.ShowNext();
  view.GetNode().SetActive(false);
  return view;
}

void LocalAdView::PrepareUi() {
  BaseController::PrepareUi();
  GetNode().GetComponent<Canvas>()->SetSortingOrder(10001);
}

void LocalAdView::SetPosition(AdPosition position) {
  // The value of AdPosition is the index, so the order here must match the order of that type.
  static const char* const ANCHORS[] = {"top-left", "top",         "top-right", "center",      "left",
                                        "right",    "bottom-left", "bottom",    "bottom-right"};
  vAd->GetRectTransform()->SetAnchor(ANCHORS[int(position)]);
  vAd->GetRectTransform()->SetAnchoredPosition({});
}

void LocalAdView::ShowNext() { ShowNextAdvert(*this, false); }
