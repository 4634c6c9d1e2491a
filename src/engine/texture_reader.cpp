#include "engine/texture_reader.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/picture.h"

namespace {

const unsigned MOST_THREADS = 3;  // a page has about that many large pictures

std::vector<uint8_t> ReadBytes(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw std::runtime_error(path + " can't be read");
  return {std::istreambuf_iterator<char>(file), {}};
}

TexturePixels ReadPng(const std::string& path) {
  const std::vector<uint8_t> bytes = ReadBytes(path);
  Picture picture = Picture::FromPng({bytes.begin(), bytes.end()});
  for (size_t i = 0; i < picture.pixels.size(); i += 4) {
    const int alpha = picture.pixels[i + 3];
    if (alpha == 255) continue;
    for (size_t c = i; c < i + 3; c++) picture.pixels[c] = uint8_t((picture.pixels[c] * alpha + 127) / 255);
  }
  return {.width = picture.width, .height = picture.height, .bytes = std::move(picture.pixels)};
}

// tools/bake/textures.cpp writes them: atlases/NAME.png is packed/atlases/NAME.astc.
std::string GetPackedPath(const std::string& png) {
  const std::filesystem::path path = png, folder = path.parent_path();
  return folder.parent_path() / "packed" / folder.filename() / (path.stem().string() + ".astc");
}

TexturePixels ReadPacked(const std::string& png, const std::string& packed) {
  const Picture size = Picture::SizeFromPng(png);
  std::vector<uint8_t> bytes = ReadBytes(packed);
  if (bytes.size() < 2) throw std::runtime_error(packed + " is broken");
  TexturePixels pixels{size.width, size.height, bytes[0], bytes[1], {}};
  bytes.erase(bytes.begin(), bytes.begin() + 2);
  pixels.bytes = std::move(bytes);
  return pixels;
}

TexturePixels ReadPixels(const std::string& png, bool isPacked) {
  const std::string packed = GetPackedPath(png);
  return isPacked && std::filesystem::exists(packed) ? ReadPacked(png, packed) : ReadPng(png);
}

class Threads {
 public:
  Threads() {
    const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, MOST_THREADS + 1) - 1;
    for (unsigned i = 0; i < count; i++) {
      mThreads.emplace_back([this] { Work(); });
    }
  }
  ~Threads() {
    {
      std::lock_guard lock(mMutex);
      mIsEnding = true;
    }
    mChanged.notify_all();
    for (std::thread& thread : mThreads) thread.join();
  }
  std::future<TexturePixels> Add(std::packaged_task<TexturePixels()> task) {
    std::future<TexturePixels> pixels = task.get_future();
    {
      std::lock_guard lock(mMutex);
      mTasks.push_back(std::move(task));
    }
    mChanged.notify_one();
    return pixels;
  }

 private:
  void Work() {
    for (;;) {
      std::unique_lock lock(mMutex);
      mChanged.wait(lock, [this] { return mIsEnding || !mTasks.empty(); });
      if (mTasks.empty()) return;
      std::packaged_task<TexturePixels()> task = std::move(mTasks.front());
      mTasks.pop_front();
      lock.unlock();
      task();
    }
  }

  std::mutex mMutex;
  std::condition_variable mChanged;
  std::deque<std::packaged_task<TexturePixels()>> mTasks;
  bool mIsEnding = false;
  std::vector<std::thread> mThreads;
};

}  // namespace

std::future<TexturePixels> TextureReader::Read(const std::string& png, bool isPacked) {
  static Threads sThreads;
  return sThreads.Add(std::packaged_task<TexturePixels()>([=] { return ReadPixels(png, isPacked); }));
}
