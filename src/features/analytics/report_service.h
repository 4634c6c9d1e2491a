#pragma once

#include <memory>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "model/values.h"

// A service outside the game that collects reports: each platform has its own behind this. What it is told and by which
// names is for the manager that speaks to it.
//
// None of them is here. Their stand-ins write a line for each report into the folder "reports" beside the preferences,
// and have no values.
class ReportService {
 public:
  using Value = std::variant<std::string, int64_t, double>;
  using Parameters = std::vector<std::pair<std::string, Value>>;

  virtual ~ReportService() = default;
  virtual void Start(const Parameters& settings) = 0;
  virtual void SetUser(const Text& id) = 0;  // null: nobody
  virtual void Send(const std::string& event, const Parameters& parameters) = 0;
  virtual Text GetString(const std::string& key) {
    return {};
  }  // what the service has for the game under a key

  static std::unique_ptr<ReportService> MakeStandIn(const char* name);  // of its file

  static inline std::unique_ptr<ReportService> sApp = MakeStandIn("app"), sGameplay = MakeStandIn("gameplay"),
                                               sAdNetwork = MakeStandIn("ad_network"),
                                               sAttribution = MakeStandIn("attribution"),
                                               sCrashes = MakeStandIn("crashes");
};
