#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "engine/world_sprite.h"

// A goal and what is seen of it: whose it is, and what happens when the ball goes in.
class GoalController final : public BaseController, public GameListener {
 public:
  int GetId() const { return mId; }
  Team GetTeam() const { return mGoalTeam; }  // concedes when the ball goes in
  void SetTeam(Team team);
  void Shake(float strength);  // the ball has hit it
  void PlayGoalExplosion(const Score& score, const Player& player);

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void PrepareUi() override;
  void OnGameGoal(const Ref<Score>& score) override;
  void OnGameGoalTeamChanged(int goalId, Team team) override;

 private:
  void ChangeBgIfNeeded();

  Child<WorldSprite> srBg{this, "Bg"};
  int mId = 0;
  Team mGoalTeam{};
};
