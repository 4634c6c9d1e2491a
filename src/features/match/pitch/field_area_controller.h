#pragma once

#include "core/controller/base_controller.h"
#include "match_sim/field_area.h"

// An area in which only some players of its team may stand. The rules are the world's (FieldArea); here I see
// the area lit while it is closed to me.
class FieldAreaController : public BaseController {
 public:
  const FieldArea* GetArea() const;
  Team GetTeam() const;

  void OnUpdate() override;

 protected:
  void SetLit(std::string_view background, bool isLit);

 private:
  virtual const FieldArea* FindArea(Team team) const = 0;
  virtual void Light(bool isLit) = 0;
};

class DefenceAreaController final : public FieldAreaController {
 private:
  const FieldArea* FindArea(Team team) const override;
  void Light(bool isLit) override;
};

class PenaltyAreaController final : public FieldAreaController {
 public:
  bool IsBallInside() const { return GetArea() && GetArea()->isBallInside; }
  Vec2 GetOutSpotPosition() const;  // of goal kicks

 private:
  const FieldArea* FindArea(Team team) const override;
  void Light(bool isLit) override;
};
