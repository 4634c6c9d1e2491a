#pragma once

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <string>
#include <system_error>

// A folder for one test, gone with it.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    if (!mkdtemp(mPath.data()))
      throw std::filesystem::filesystem_error(mPath, std::error_code(errno, std::generic_category()));
  }
  ~TemporaryFolder() { std::filesystem::remove_all(mPath); }
  TemporaryFolder(const TemporaryFolder&) = delete;
  const std::string& GetPath() const { return mPath; }

 private:
  std::string mPath = std::filesystem::temp_directory_path() / "vexokick-XXXXXX";
};
