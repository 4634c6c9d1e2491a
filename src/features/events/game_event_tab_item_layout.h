#pragma once

#include "engine/image.h"
#include "model/values.h"
#include "ui/offer_tab_layout.h"

struct GameEvent;

// The tab of an event, grey once that has ended.
class GameEventStandardTabItemLayout final : public OfferTabLayout {
 public:
  bool SetGameEvent(const Ref<GameEvent>& gameEvent);  // false for a kind that this device doesn't know

 private:
  void RefreshBg();

  Child<Image> imgBg{this, "Bg"};

  Ref<GameEvent> mGameEvent;
};
