#include <SDL.h>
#include <malloc.h>
#include <sys/resource.h>
#include <zlib.h>

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <vector>

#include "app/runner.h"
#include "engine/assets.h"
#include "engine/loop.h"
#include "engine/painter.h"
#include "engine/platform.h"
#include "engine/screen.h"
#include "engine/stage.h"
#include "features/samples/sample_match.h"
#include "model/match/map_types.h"
#include "model/rooms/records.h"
#include "tests/support/bench.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

// What a cheap phone suffers from, with the limits that the game keeps. A line whose figure is beyond its limit ends with
// "over the limit of ...". All is read from what lies in a phone's package.

namespace {

const char* const PACKAGE = "build/phone";

void Report(const std::string& name, double value, const std::string& unit, double limit) {
  ReportValue("phone/" + name, value,
              value > limit ? unit + ", over the limit of " + std::to_string(int(limit)) : unit);
}

double GetProcessorTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

// How often each pixel is painted, on average: counted at points on a grid.
double GetLayers(const Painter& painter, Vec2 screen) {
  const int COLUMNS = 160, ROWS = 90;
  const auto vertices = painter.GetVertices();
  long hits = 0;
  for (const Painter::Batch& batch : painter.GetBatches()) {
    for (size_t i = 0; i + 2 < batch.indices.size(); i += 3) {
      const Vec2 a = vertices[batch.indices[i]].position, b = vertices[batch.indices[i + 1]].position,
                 c = vertices[batch.indices[i + 2]].position;
      auto side = [](Vec2 from, Vec2 to, Vec2 p) {
        return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x);
      };
      auto column = [&](float x) { return std::clamp(int(x / screen.x * COLUMNS), 0, COLUMNS - 1); };
      auto row = [&](float y) { return std::clamp(int(y / screen.y * ROWS), 0, ROWS - 1); };
      for (int y = row(std::min({a.y, b.y, c.y})); y <= row(std::max({a.y, b.y, c.y})); y++) {
        for (int x = column(std::min({a.x, b.x, c.x})); x <= column(std::max({a.x, b.x, c.x})); x++) {
          const Vec2 point{(float(x) + 0.5f) * screen.x / COLUMNS, (float(y) + 0.5f) * screen.y / ROWS};
          const float first = side(a, b, point), second = side(b, c, point), third = side(c, a, point);
          const bool isInside =
              (first >= 0 && second >= 0 && third >= 0) || (first <= 0 && second <= 0 && third <= 0);
          hits += isInside && batch.clip.Contains(point);
        }
      }
    }
  }
  return double(hits) / (COLUMNS * ROWS);
}

void Open(const std::string& screen, Device device) {
  Assets::SetFolder(PACKAGE);
  Options options;
  options.device = device;
  options.screen = screen;
  if (screen.empty()) options.scene = ActivityType::GAME->sceneName;
  Runner::Open(options, true);
}

void Close() {
  Loop::Shutdown();
  Screen::Close();
  Platform::Reset();
  Assets::SetFolder("build/assets");
}

// In use: with the pictures that a driver in software keeps there, once they are drawn.
double GetMemory() {
  const auto memory = mallinfo2();
  return double(memory.uordblks + memory.hblkhd) / (1 << 20);
}

void RunFrames(int count) {
  for (int frame = 0; frame < count; frame++) Loop::Frame(1 / 60.f);
}

// Two seconds later, when both teams have been shown, it opens.
void FindMatch() { FindSampleMatch(MakeSampleRankedLobby(*MapType::STREETBALL_CLASSIC_3V3)); }

struct Frames {
  // Up to the list of what is to be drawn: the drawing is the graphics processor's, for which a program stands in here.
  double longest = 0;   // seconds
  size_t mostSent = 0;  // bytes of pictures, to the graphics processor in one frame

  void Run(const std::function<void()>& before = {}) {
    static Painter sPainter;
    const double start = GetProcessorTime();
    if (before) before();
    Loop::Frame(1 / 60.f);
    Stage::Paint(sPainter, {float(Screen::GetWidth()), float(Screen::GetHeight())});
    longest = std::max(longest, GetProcessorTime() - start);

    const size_t sent = Screen::GetTextureSize();
    Screen::Draw();
    mostSent = std::max(mostSent, std::max(sent, Screen::GetTextureSize()) - sent);
  }
};

const struct {
  const char *name, *screen;
} SCREENS[] = {{"main screen", "MainFragment"},  {"match", ""},
               {"end screen", "MatchEndDialog"}, {"shop", "ShopFragment"},
               {"heroes", "CharacterFragment"},  {"pack of 100 cards", "CardPackRewardDialogHundred"}};

BENCH("phone/memory") {
  for (const auto& [name, screen] : SCREENS) {
    const std::string prefix = std::string(name) + ", ";
    Open(screen, Device::ANDROID);
    RunFrames(120);
    Report(prefix + "memory besides the pictures", GetMemory(), "MB", 110);
    Screen::GetPicture();
    Report(prefix + "pictures on the graphics processor", double(Screen::GetTextureSize()) / (1 << 20), "MB",
           60);
    Painter painter;
    const Vec2 size{float(Screen::GetWidth()), float(Screen::GetHeight())};
    Stage::Paint(painter, size);
    Report(prefix + "layers", GetLayers(painter, size), "times each pixel", 4);
    Screen::SetCovered(true);
    Report(prefix + "pictures when the game is left", double(Screen::GetTextureSize()) / (1 << 20), "MB", 40);
    Screen::SetCovered(false);
    Close();

    double before = 0;
    for (int opening = 0; opening <= 30; opening++) {
      Open(screen, Device::ANDROID);
      RunFrames(10);
      Screen::GetPicture();
      Close();
      if (opening == 0) before = GetMemory();
    }
    Report(prefix + "grown by thirty openings", GetMemory() - before, "MB", 1);
  }
}

BENCH("phone/frames") {
  for (const auto& [name, screen] : SCREENS) {
    const std::string prefix = std::string(name) + ", ";
    Open("ShopFragmentEmoji", Device::ANDROID);
    for (int frame = 0; frame < 120; frame++) Frames().Run();
    Frames frames;
    frames.Run([screen = std::string(screen)] {
      if (screen.empty()) return FindMatch();
      Sample::Show(screen);
    });
    for (int frame = 0; frame < 300; frame++) frames.Run();
    Report(prefix + "longest frame when it opens", frames.longest * 1000, "ms", 16);
    Report(prefix + "pictures sent in a frame", double(frames.mostSent) / (1 << 20), "MB", 12);
    Close();
  }
}

BENCH("phone/download") {
  const double PROGRAM = 5.8;  // MB, packed and without its symbols
  size_t size = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(PACKAGE)) {
    if (!entry.is_regular_file()) continue;
    std::ifstream file(entry.path(), std::ios::binary);
    const std::vector<uint8_t> bytes{std::istreambuf_iterator<char>(file), {}};
    std::vector<uint8_t> smaller(compressBound(bytes.size()));
    uLongf length = smaller.size();
    compress2(smaller.data(), &length, bytes.data(), bytes.size(), Z_BEST_COMPRESSION);
    size += length;
  }
  Report("download", double(size) / (1 << 20) + PROGRAM, "MB", 50);
}

BENCH("phone/rest") {
  const int SECONDS = 5;
  Open("MainFragment", Device::ANDROID);
  RunFrames(120);
  rusage before{}, after{};
  getrusage(RUSAGE_SELF, &before);
  for (int frame = 0; frame < SECONDS * 60; frame++) {
    Loop::Frame(1 / 60.f);
    SDL_Delay(16);
  }
  getrusage(RUSAGE_SELF, &after);
  Report("main screen at rest, wake-ups", double(after.ru_nvcsw - before.ru_nvcsw) / SECONDS, "a second",
         200);
  Close();
}

BENCH("phone/matches") {
  Open("MainFragment", Device::ANDROID);
  double before = 0;
  for (int match = 0; match <= 20; match++) {
    FindMatch();
    RunFrames(1200);
    BaseController::StartActivity(ActivityType::MAIN);
    RunFrames(120);
    if (match == 0) before = GetMemory();
  }
  // Sounds and effects that come for the first time in a later match stay.
  Report("grown by twenty matches", GetMemory() - before, "MB", 10);
  Close();
}

}  // namespace
