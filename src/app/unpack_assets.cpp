#include "app/unpack_assets.h"

#include <SDL.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "engine/assets.h"

namespace {

const char* const LIST = "list.txt";  // tools/bake/assets.py writes it

struct ListedFile {
  std::string name;
  size_t size;
};

std::vector<ListedFile> ReadList(const std::string& list) {
  std::vector<ListedFile> files;
  std::istringstream lines(list);
  std::string digest;  // makes another list of every change
  for (ListedFile file; lines >> digest >> file.size && std::getline(lines >> std::ws, file.name);)
    files.push_back(file);
  return files;
}

std::string ReadPacked(const std::string& path) {
  size_t size = 0;
  void* data = SDL_LoadFile(path.c_str(), &size);
  if (!data) throw std::runtime_error("The game's package lacks " + path + ".");
  std::string bytes(static_cast<char*>(data), size);
  SDL_free(data);
  return bytes;
}

void Unpack(const std::string& name, const std::string& bytes) {
  const std::filesystem::path path = Assets::GetPath(name);  // refuses what leaves the folder
  std::error_code error;                                     // is seen when the file is written
  std::filesystem::create_directories(path.parent_path(), error);
  std::ofstream file(path, std::ios::binary);
  file << bytes;
  file.close();
  if (!file) {
    throw std::runtime_error(std::string("The game can't unpack its files. Is there enough free space? (") +
                             std::strerror(errno) + ")");
  }
}

// By its size: reading everything would hold up every start.
bool IsUnpacked(const ListedFile& file) {
  std::error_code error;
  return std::filesystem::file_size(Assets::GetPath(file.name), error) == file.size && !error;
}

}  // namespace

void UnpackAssets(const std::string& package, const std::string& folder) {
  Assets::SetFolder(folder);
  const std::string list = ReadPacked(package + LIST);
  const std::vector<ListedFile> files = ReadList(list);
  if (Assets::Exists(LIST) && Assets::Read(LIST) == list && std::ranges::all_of(files, IsUnpacked)) return;
  std::filesystem::remove_all(folder);
  for (const ListedFile& file : files) {
    const std::string bytes = ReadPacked(package + file.name);
    if (bytes.size() != file.size) throw std::runtime_error("The game's package is broken: " + file.name);
    Unpack(file.name, bytes);
  }
  Unpack(LIST, list);  // at the end, so that whoever is interrupted begins again
}
