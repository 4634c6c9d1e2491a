#include "tests/support/local_servers.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>

#include "core/project_settings.h"
#include "tests/support/wait.h"

namespace {

std::string Read(const std::filesystem::path& file) {
  std::ifstream stream(file);
  return {std::istreambuf_iterator<char>(stream), {}};
}

}  // namespace

LocalServers::LocalServers(const std::string& script)
    : mFolder(std::filesystem::temp_directory_path() / ("servers" + std::to_string(getpid()))),
      mProgram({"node", script, mFolder, CATALOGUE}) {
  if (!WaitFor([&] { return std::filesystem::exists(mFolder / "address"); }))
    throw std::runtime_error("no servers");
  std::ifstream file(mFolder / "address");
  for (std::string line; std::getline(file, line);) addresses.push_back(line);
  ProjectSettings::Load("settings/local.conf");
  ProjectSettings::INIT_API_URL_PROD = addresses.at(0);
}

LocalServers::~LocalServers() {
  EXPECT_EQ(Read(mFolder / "errors"), "") << "the game and the servers disagree";
  std::filesystem::remove_all(mFolder);
}
