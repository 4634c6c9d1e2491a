#pragma once

#include <ostream>
#include <string>

#include "match_sim/pitch.h"

// A field as SVG, in units of the pitch, y down. For tools that show a developer what is going on.

inline const char* GetStyle(const PitchPart& part) {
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

inline void DrawPitch(const Pitch& pitch, std::ostream& out) {
  out << "<rect x='-200' y='-200' width='400' height='400' fill='#2FA84F'/>";
  for (const PitchPart& part : pitch.parts) {
    if (part.type == PitchPart::Type::PLACE) continue;
    if (part.type == PitchPart::Type::CIRCLE) {
      out << "<circle cx='" << part.position.x << "' cy='" << -part.position.y << "' r='" << part.radius
          << "' ";
    } else {
      const bool isBox = part.type == PitchPart::Type::BOX;
      out << (isBox ? "<polygon" : "<polyline") << " points='";
      for (Vec2 point : isBox ? part.GetShape().points : part.points) {
        out << part.position.x + point.x << "," << -part.position.y - point.y << " ";
      }
      out << "' ";
    }
    out << GetStyle(part) << "/>";
  }
}
