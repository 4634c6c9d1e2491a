#pragma once

#include <map>
#include <string>

// The files that the game ships with, below one folder (build/assets on a desk). Names are keys such as
// "layouts/AlertDialog.xml"; one that tries to leave the folder is refused.
class Assets {
 public:
  static void SetFolder(const std::string& folder);
  static const std::string& GetFolder();
  static bool Exists(const std::string& name);
  static std::string Read(const std::string& name);  // throws when there is no such file
  static std::string GetPath(const std::string& name);

  // From now on these assets are read from other files, whether one ships under their names or not. It lasts
  // until the next call, or until the folder is set.
  static void SetReplacements(std::map<std::string, std::string> pathsByName);
  // Another number as soon as names may stand for other files: who keeps what was read forgets it then.
  static int GetEdition();
};
