#include "tests/support/local_servers.h"

#include <gtest/gtest.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "api/api_manager.h"
#include "core/device/project_settings.h"
#include "tests/support/wait.h"

namespace {

std::string Read(const std::filesystem::path& file) {
  std::ifstream stream(file);
  return {std::istreambuf_iterator<char>(stream), {}};
}

}  // namespace

LocalServers::LocalServers(const std::string& script) : mScript(script) {
  ProjectSettings::Load("settings/local.conf");
  ApiManager::GetInstance()->SetTransport(MakeHttpTransport());  // the last test may have answered itself
  Try("{}");
  Start();
}

// No offer comes by itself, unless the test sets its interval.
void LocalServers::Try(const std::string& wishes) const {
  auto trial = nlohmann::json::parse(wishes);
  trial["config"].emplace("autoBundleShowInterval", 2'000'000'000);
  std::ofstream(folder / "trial.json") << trial;
}

void LocalServers::Start() {
  std::filesystem::remove(folder / "address");
  mProgram.emplace(std::vector<std::string>{"node", mScript, folder, SERVERS_CATALOGUE});
  if (!WaitFor([&] { return std::filesystem::exists(folder / "address"); }))
    throw std::runtime_error("no servers");
  addresses.clear();
  std::ifstream file(folder / "address");
  for (std::string line; std::getline(file, line);) addresses.push_back(line);
  ProjectSettings::INIT_API_URL_PROD = addresses.at(0);
}

LocalServers::~LocalServers() {
  Stop();
  EXPECT_EQ(Read(folder / "errors"), "") << "the game and the servers disagree";
}
