#pragma once

#include <filesystem>
#include <optional>

#include "tests/support/program.h"
#include "tests/support/temporary_folder.h"

// The local servers with a world of their own, for one test. Reads the game's settings, which then lead to them:
// it comes before the game. What the two disagree on fails the test.
class LocalServers {
 public:
  explicit LocalServers(const std::string& script = "servers/main.mjs");
  ~LocalServers();

  // As when the machine that they run on goes down, and is back: at new addresses, with the same world.
  void Stop() { mProgram.reset(); }
  void Start();
  void Try(const std::string& wishes) const;  // the text of trial.json
  void KillGameServer() { mProgram->KillChild(); }

  std::vector<std::string> addresses;  // what the servers say of themselves: a line each
  const TemporaryFolder temporary;
  const std::filesystem::path folder = temporary.GetPath();  // see servers/README.md

 private:
  const std::string mScript;
  std::optional<Program> mProgram;
};
