#include <filesystem>
#include <fstream>
#include <string>

#include "tests/match_sim/pitch_drawing.h"

namespace {

void Draw(const Pitch& pitch, std::ostream& out) {
  const Vec2 size = pitch.playerAreaSize + Vec2{4, 4};
  out << "<svg xmlns='http://www.w3.org/2000/svg' viewBox='" << -size.x / 2 << " " << -size.y / 2 << " "
      << size.x << " " << size.y << "'>";
  DrawPitch(pitch, out);
  const int teams = pitch.map->GetTeamCount(), players = pitch.map->GetTeamSize();
  for (int team = 1; team <= teams; team++) {
    for (int i = 0; i < players; i++) {
      const Vec2 at = pitch.GetKickOffPlace(Team(team), players, i);
      out << "<circle cx='" << at.x << "' cy='" << -at.y << "' r='2' fill='"
          << (team == 1 ? "#FF4757" : "#2E86FF") << "' stroke='#fff' stroke-width='.2'/>";
    }
  }
  out << "<circle r='1' fill='#fff' stroke='#000' stroke-width='.2'/></svg>\n";
}

}  // namespace

int main(int argc, char** argv) {
  const std::filesystem::path folder = argc > 1 ? argv[1] : ".";
  for (const MapType* map : MapType::ALL) {
    if (map->gameMode != GameMode::CLASSIC) continue;
    std::ofstream out(folder / (std::string(map->name) + ".svg"));
    Draw(Pitch::Create(map), out);
  }
}
