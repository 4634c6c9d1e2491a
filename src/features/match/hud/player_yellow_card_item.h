#pragma once

#include "core/controller/base_controller.h"
#include "engine/canvas.h"
#include "engine/label.h"

struct MatchPlayer;

// Tells of a yellow card: it slides in, stays for a moment and slides out. Several stand below each other.
class PlayerYellowCardItem final : public BaseController {
 public:
  static void Create(Node& parent, const Ref<MatchPlayer>& matchPlayer);

  void OnStart() override;

 private:
  void TakeFreePlace();
  void Hide() { mAnimation.PlayBackwards(); }

  Child<Label> tvUsername{this, "UsernameText"};
  Child<GroupFader> cgThis{this, ""};
  int mPlace = 0;  // 0 is the uppermost
  Tween mAnimation;
};
