#pragma once

#include "engine/canvas.h"
#include "ui/widgets/text_view.h"

// What is left of the season when its screen opens. On the last day it blinks.
class SeasonTimeLayout final : public BaseController {
 public:
  void PrepareUi() override;

 private:
  Child<TextView> tvText{this, "Text"};
};
