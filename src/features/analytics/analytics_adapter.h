#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

struct AdInfo;
struct AnalyticsEventType;
enum class AdTag : int;
enum class AdType : int;

using AnalyticsParameters = std::vector<std::pair<std::string, std::string>>;

struct AnalyticsReport {
  const AnalyticsEventType* type;
  std::string name;  // with what has been added to the type's
  std::optional<float> value;
  AnalyticsParameters parameters;
};

// Passes reports on to one service, in its words. What a service has no word for is left out. All of it comes
// after Initialize and on the main thread, and what it throws costs nobody anything.
class AnalyticsAdapter {
 public:
  virtual ~AnalyticsAdapter() = default;

  virtual void Initialize() = 0;
  virtual void Custom(const AnalyticsReport& report) = 0;
  virtual void AdImpression(AdType adType, AdTag tag, const AdInfo& ad) {}
  virtual void Login(const std::string& loginMethod) {}
  virtual void LevelUp(int level) {}
  virtual void UnlockAchievement(const std::string& value) {}
  virtual void PostScore(int score) {}
  virtual void Error(const std::string& message) {}
  virtual void Warning(const std::string& message) {}
  virtual void Debug(const std::string& message) {}
};
