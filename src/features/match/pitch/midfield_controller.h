#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"

// The marks that keep the teams apart at a kick-off, seen while they do.
class MidfieldController final : public BaseController, public GameListener {
 public:
  void Refresh();  // as the match has it
  // For those who play without a match.
  void Activate(Team team);
  void Deactivate();

  void AssignObjects() override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;

 private:
  void Show(Team team);

  Child<Node> goLinesBody{this, "Lines"};
  Child<Node> goRedArcBody{this, "RedArc"};
  Child<Node> goBlueArcBody{this, "BlueArc"};
};
