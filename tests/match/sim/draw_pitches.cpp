#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>
#include <string>

#include "match/sim/pitch.h"

namespace {

std::string ToPath(const PitchPart& part) {
  std::string path;
  if (part.type == PitchPart::Type::PLACE) return path;
  const PhysicsShape shape =
      part.type == PitchPart::Type::LINE ? PhysicsShape::Chain(part.points) : part.GetShape();
  for (Vec2 point : shape.points) {
    path += (path.empty() ? "M" : "L") + std::to_string(part.position.x + point.x) + " " +
            std::to_string(-part.position.y - point.y);
  }
  return part.type == PitchPart::Type::BOX ? path + "Z" : path;
}

const char* GetStyle(const PitchPart& part) {
  if (part.type == PitchPart::Type::LINE) return "fill='none' stroke='#fff' stroke-width='.35'";
  if (part.isTrigger) return "fill='#ff0' fill-opacity='.25'";
  if (part.path.find("SizeIndicator") != std::string::npos)
    return "fill='none' stroke='#000' stroke-width='.1'";
  switch (part.layer) {
    case GameObjectLayer::BALL_AREA:
      return "fill='#1A4C96' fill-opacity='.5'";
    case GameObjectLayer::PLAYER_AREA:
      return part.type == PitchPart::Type::BOX ? "fill='#0B1B3B'"
                                               : "fill='none' stroke='#FFC629' stroke-width='.3'";
    case GameObjectLayer::RED_PLAYER_LOCKER:
      return "fill='#FF4757' fill-opacity='.15'";
    case GameObjectLayer::BLUE_PLAYER_LOCKER:
      return "fill='#2E86FF' fill-opacity='.15'";
    default:
      return "fill='#fff'";
  }
}

void Draw(const Pitch& pitch, std::ostream& out) {
  const Vec2 size = pitch.playerAreaSize + Vec2{4, 4};
  out << "<svg xmlns='http://www.w3.org/2000/svg' viewBox='" << -size.x / 2 << " " << -size.y / 2 << " "
      << size.x << " " << size.y << "'><rect x='-200' y='-200' width='400' height='400' fill='#2FA84F'/>";
  for (const PitchPart& part : pitch.parts) {
    if (part.type == PitchPart::Type::CIRCLE) {
      out << "<circle cx='" << part.position.x << "' cy='" << -part.position.y << "' r='" << part.radius
          << "' " << GetStyle(part) << "/>";
    } else {
      out << "<path d='" << ToPath(part) << "' " << GetStyle(part) << "/>";
    }
  }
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
