#pragma once

#include <optional>

#include "core/controller/event.h"
#include "engine/action.h"
#include "features/ads/ad_service.h"

class AdManager;

// A type of ads, of which the service has one ready before anybody asks for it.
class AdFormat {
 public:
  AdFormat(AdManager& manager, AdType type, const Event<AdTag, AdInfo>& impression,
           const Event<AdTag, std::string>& click);
  virtual ~AdFormat() = default;

  void Load();
  void SetTag(AdTag adTag) { mTag = adTag; }
  virtual void HandleNews(AdNews news, const AdInfo& ad);

 protected:
  virtual bool IsLoadNeeded() const = 0;
  virtual void OnLoad() {}
  void LoadLater();
  std::string GetLogName(const char* what) const;  // "AdManager.LoadBanner"

  AdManager& mManager;
  const AdType mType;
  AdTag mTag = AdTag::NONE;  // what the last one was asked for

 private:
  const Event<AdTag, AdInfo>& mImpression;
  const Event<AdTag, std::string>& mClick;
};

// Covers the screen, and somebody waits for its end. Whatever the service says or doesn't, one of their actions runs, or
// the player has closed an ad that pays before its end:
//
//   Show          nothing for PATIENCE seconds: it has failed
//   SHOWN         the ad is on the screen, for LONGEST_AD seconds at most
//   SHOW_FAILED   onError
//   EARNED        onComplete of an ad that pays, also after its end, and after it has been given up
//   CLOSED        onComplete of any other
//
// An action belongs to one ad, and is taken off before it runs: it may ask for the next.
class FullScreenAd final : public AdFormat {
 public:
  using StateEvent = Event<AdState, AdTag, std::optional<AdInfo>>;
  static constexpr float PATIENCE = 10, LONGEST_AD = 60;  // seconds

  FullScreenAd(AdManager& manager, AdType type, const Event<AdTag, AdInfo>& impression,
               const Event<AdTag, std::string>& click, const StateEvent& stateChanged);

  void Show(const Action& onComplete, const Action& onError, AdTag adTag);
  bool IsUnderWay() const { return mStage != Stage::NONE; }
  void Forget() { mOnComplete = {}; }  // it was watched by somebody else
  void HandleNews(AdNews news, const AdInfo& ad) override;

 private:
  enum class Stage { NONE, ASKED_FOR, SHOWN };

  bool IsLoadNeeded() const override;
  void OnLoad() override { TellState(AdState::LOAD); }
  void TellState(AdState state, const std::optional<AdInfo>& ad = {}) const;
  void Await(Stage stage, float seconds);
  void GiveUp();
  void Fail(const std::optional<AdInfo>& ad);
  void Close(const std::optional<AdInfo>& ad);

  const StateEvent& mStateChanged;
  Stage mStage = Stage::NONE;
  Action mOnComplete, mOnError;
};

// A banner or rectangle on a screen. One that is wanted before it is there shows itself when it has loaded.
class AdView final : public AdFormat {
 public:
  AdView(AdManager& manager, AdType type, const Event<AdTag, AdInfo>& impression,
         const Event<AdTag, std::string>& click, const Event<>& ready, const Event<>& fail);

  void Show(AdPosition position, AdTag adTag);  // NONE: as the last one
  void Hide();
  void Destroy();
  void HandleNews(AdNews news, const AdInfo& ad) override;

 private:
  bool IsLoadNeeded() const override;
  void Refresh();

  const Event<>&mReady, &mFail;
  std::optional<AdPosition> mPosition;
  bool mIsWanted = false, mIsReady = false, mIsShown = false;
};
