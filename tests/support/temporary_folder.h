#pragma once

#include <unistd.h>

#include <filesystem>
#include <string>

// A folder for one test, gone with it.
class TemporaryFolder {
 public:
  TemporaryFolder() { std::filesystem::create_directories(mPath); }
  ~TemporaryFolder() { std::filesystem::remove_all(mPath); }
  TemporaryFolder(const TemporaryFolder&) = delete;
  const std::string& GetPath() const { return mPath; }

 private:
  static inline int sCount = 0;
  const std::string mPath = std::filesystem::temp_directory_path() /
                            ("vexokick-" + std::to_string(getpid()) + "-" + std::to_string(++sCount));
};
