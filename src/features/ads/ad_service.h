#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/action.h"
#include "model/ads/types.h"

// Where on the screen an ad stands that doesn't cover it.
#define AD_POSITIONS(V, T) \
  V(T, TOP_LEFT, 0)        \
  V(T, TOP_CENTER, 1)      \
  V(T, TOP_RIGHT, 2)       \
  V(T, CENTERED, 3)        \
  V(T, CENTER_LEFT, 4)     \
  V(T, CENTER_RIGHT, 5)    \
  V(T, BOTTOM_LEFT, 6)     \
  V(T, BOTTOM_CENTER, 7)   \
  V(T, BOTTOM_RIGHT, 8)
NAMED_ENUM(AdPosition, AD_POSITIONS)

// What a service tells of an ad. The log calls it by its description.
#define AD_NEWS(V, T)                 \
  V(T, LOADED, 0, "Ready")            \
  V(T, LOAD_FAILED, 1, "LoadFail")    \
  V(T, SHOWN, 2, "Show")              \
  V(T, SHOW_FAILED, 3, "DisplayFail") \
  V(T, EARNED, 4, "Complete")         \
  V(T, CLOSED, 5, "Hide")             \
  V(T, CLICKED, 6, "Click")           \
  V(T, PAID, 7, "Impression")
NAMED_ENUM(AdNews, AD_NEWS)

// A phone's service that finds ads. There is one ad of each type at a time. It may answer on any thread, in any order,
// or never.
class AdService {
 public:
  struct Settings {
    std::map<AdType, std::string> adUnitIdentifiers;
    bool isConsentGiven = false;
    bool isVerbose = false;
  };
  using Tell = std::function<void(AdType adType, AdNews news, const AdInfo& ad, const std::string& error)>;

  virtual ~AdService() = default;
  virtual void Start(const Settings& settings, Action onStarted, Tell tell) = 0;
  virtual void Load(AdType adType) = 0;
  virtual bool IsReady(AdType adType) const = 0;  // of the two types that cover the screen
  virtual void Show(AdType adType) = 0;

  // Banner and rectangle, which change by themselves while they are shown.
  virtual void Hide(AdType adType) = 0;
  virtual void Move(AdType adType, AdPosition position) = 0;
  virtual void Destroy(AdType adType) = 0;

  virtual void ShowDebugger() = 0;  // the service's own screen

  static std::unique_ptr<AdService> sInstance;  // here one that this machine plays: local_ad_service.cpp
};
