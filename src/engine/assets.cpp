/*
 * Turns asset names into file paths and reads those files. Exists and Read both go through
 * GetPath, where a replacement wins over the folder, so they mean the same file.
 */
#include "engine/assets.h"

#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {

std::string sFolder = "build/assets";
std::map<std::string, std::string> sReplacements;
int sEdition = 0;

bool IsInside(const std::string& name) {
  // Two dots are refused anywhere, even in "a..b".
  return !name.empty() && name[0] != '/' && name.find("..") == std::string::npos &&
         name.find('\0') == std::string::npos;
}

}  // namespace

void Assets::SetFolder(const std::string& folder) {
  sFolder = folder;
  SetReplacements({});
}
const std::string& Assets::GetFolder() { return sFolder; }

std::string Assets::GetPath(const std::string& name) {
  if (!IsInside(name)) throw std::runtime_error("not an asset's name: " + name);
  auto replacement = sReplacements.find(name);
  // A replacement's path is taken as it is, without the folder in front.
  return replacement == sReplacements.end() ? sFolder + "/" + name : replacement->second;
}

void Assets::SetReplacements(std::map<std::string, std::string> pathsByName) {
  // Equal replacements leave the edition alone, so nothing kept has to be read again.
  if (pathsByName == sReplacements) return;
  sReplacements = std::move(pathsByName);
  sEdition++;
}

int Assets::GetEdition() { return sEdition; }

bool Assets::Exists(const std::string& name) {
  // The name is checked first because GetPath throws for a bad one, while this answers false.
  return IsInside(name) && std::filesystem::is_regular_file(GetPath(name));
}

std::string Assets::Read(const std::string& name) {
  std::ifstream file(GetPath(name), std::ios::binary);
  if (!file) throw std::runtime_error("there is no asset " + name);
  std::ostringstream text;
  text << file.rdbuf();
  return std::move(text).str();
}
