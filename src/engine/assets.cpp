#include "engine/assets.h"

#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {

std::string sFolder = "build/assets";

bool IsInside(const std::string& name) {
  return !name.empty() && name[0] != '/' && name.find("..") == std::string::npos && name.find('\0') == std::string::npos;
}

}  // namespace

void Assets::SetFolder(const std::string& folder) { sFolder = folder; }
const std::string& Assets::GetFolder() { return sFolder; }

std::string Assets::GetPath(const std::string& name) {
  if (!IsInside(name)) throw std::runtime_error("not an asset's name: " + name);
  return sFolder + "/" + name;
}

bool Assets::Exists(const std::string& name) { return IsInside(name) && std::filesystem::is_regular_file(GetPath(name)); }

std::string Assets::Read(const std::string& name) {
  std::ifstream file(GetPath(name), std::ios::binary);
  if (!file) throw std::runtime_error("there is no asset " + name);
  std::ostringstream text;
  text << file.rdbuf();
  return std::move(text).str();
}
