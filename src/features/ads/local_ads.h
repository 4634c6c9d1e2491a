#pragma once

#include <functional>

#include "engine/image.h"
#include "engine/keyboard.h"
#include "features/ads/ad_service.h"
#include "ui/base_layer.h"
#include "ui/tap_guard.h"
#include "ui/view.h"
#include "ui/widgets/text_view.h"

// What the stand-in for the ad service shows: adverts of brands that don't exist. Like windows of the system they lie
// above all of the game.

// An ad that covers the screen. Its time runs beside the way out.
class LocalAdCard final : public BaseLayer, private TextTarget {
 public:
  static constexpr float REWARDED_DURATION = 10, INTERSTITIAL_DURATION = 5;  // seconds

  // A rewarded one may be closed at any time, but pays only when all of it was watched.
  static LocalAdCard& Show(bool isRewarded, Action onClick, std::function<void(bool isWatched)> onClosed);

  void SetListeners() override;
  void PrepareUi() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  // The keys, the phone's back key too, are the card's alone.
  void TextEntered(const std::string&) override {}
  void KeyPressed(Key key, char letter, bool isShift, bool isControl) override;
  void Click();
  void FinishTime();
  void Close();

  Child<View> vGround{this, "Ground"}, btnClose{this, "CloseButton"};
  Child<Node> trTime{this, "Time"}, trEarned{this, "Earned"};
  Child<Image> imgRing{this, "Time/Ring"};
  Child<TextView> tvSeconds{this, "Time/Text"};

  bool mIsRewarded = false, mIsWatched = false;
  double mStart = 0;
  TapGuard mTapGuard;
  Action mOnClick;
  std::function<void(bool isWatched)> mOnClosed;
};

// A banner or rectangle, from its type's own template. It is hidden until somebody shows it.
class LocalAdView final : public BaseController {
 public:
  static LocalAdView& Create(AdType adType, Action onClick);
  void SetPosition(AdPosition position);
  void ShowNext();  // another brand

  void PrepareUi() override;

 private:
  Child<View> vAd{this, "Ad"};
};
