#pragma once

#include "engine/canvas.h"
#include "ui/base_layout.h"
#include "ui/widgets/text_view.h"

// The small parts of the main screen that tell of the world.

// The stadium by the clock on the player's wall.
class MainFragmentBgLayout final : public BaseController {
 public:
  static const char* GetBackgroundName(int hour);  // "Morning", "Day", "Afternoon" or "Night"

  void PrepareUi() override;
};

// A stream that is on air, if there is one; a tap opens it in the browser. Otherwise the season's sign is seen in its place.
class MainFragmentLiveStreamLayout final : public BaseLayout {
 public:
  void SetListeners() override;
  void PrepareUi() override;
  void Hear(Ears& on) override;

 private:
  void Refresh();

  Child<GroupFader> cgThis{this, ""};
  Child<TextView> textView{this, "Text"};
};

class MainFragmentOnlineCountLayout final : public BaseController {
 public:
  void PrepareUi() override;
  void Hear(Ears& on) override;

 private:
  void Refresh();

  Child<TextView> textView{this, ""};
};
