#pragma once

#include "core/controller/base_controller.h"
#include "engine/math.h"

// Keeps a part of a screen clear of its banner, for players who are shown any. A banner is 1182 x 185 canvas units; the
// table in banner_ad_manager.cpp says where it stands.
//
//   <TabView name="Tab" anchor="bottom-left" pos="60 44" with="BannerRoom" BannerRoom.move="0 160"/>
class BannerRoom final : public BaseController {
 public:
  Vec2 move;            // it stands so far from its usual place
  Rect shrink;          // and its left, lower, right and upper edges so much further in
  float widest = 9999;  // canvases beyond this width have room for both

  void Hear(Ears& on) override;
  void AssignObjects() override;

 private:
  void Refresh();

  bool mIsGivingWay = false;
};
