#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "core/tools/date_utils.h"
#include "engine/platform.h"
#include "features/analytics/report_service.h"

namespace {

class LocalReportService final : public ReportService {
 public:
  explicit LocalReportService(const char* name) : mName(name) {}

  void Start(const Parameters& settings) override { Send("(started)", settings); }
  void SetUser(const Text& id) override { Send("(user)", {{"id", id}}); }
  void Send(const std::string& event, const Parameters& parameters) override {
    nlohmann::ordered_json values = nlohmann::ordered_json::object();
    for (const auto& [name, value] : parameters)
      std::visit([&entry = values[name]](const auto& known) { entry = known; }, value);
    const std::string folder = Platform::GetDataFolder() + "reports";
    std::filesystem::create_directories(folder);
    std::ofstream(folder + "/" + mName, std::ios::app)
        << DateUtils::GetUtcNowDateString() << " " << event << " "
        << values.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) << "\n";
  }

 private:
  const std::string mName;
};

}  // namespace

std::unique_ptr<ReportService> ReportService::MakeStandIn(const char* name) {
  return std::make_unique<LocalReportService>(name);
}
