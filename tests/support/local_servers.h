#pragma once

#include <filesystem>

#include "tests/support/program.h"

// The local servers with a world of their own, for one test. Reads the game's settings, which then lead to them:
// it comes before the game. What the two disagree on fails the test.
class LocalServers {
 public:
  explicit LocalServers(const std::string& script = "servers/main.mjs");
  ~LocalServers();

  std::vector<std::string> addresses;  // what the servers say of themselves: a line each

 private:
  const std::filesystem::path mFolder;
  Program mProgram;
};
