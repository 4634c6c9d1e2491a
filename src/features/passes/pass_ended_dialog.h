#pragma once

#include "engine/image.h"
#include "ui/base_dialog.h"

enum class PassType : int;

// A season is over: the ticket turns until it is a free one.
class PassEndedDialog final : public BaseDialog {
 public:
  void SetData(PassType previousPassType);

  void PrepareUi() override;
  void OnLayoutReady() override;

 private:
  void ShowTicket(PassType type);
  Tween Turn(float turns, float seconds);

  Child<Node> trTicket{this, "Ticket"}, tvTitle{this, "Title"};
  Child<Image> imgIcon{this, "Ticket/Icon"};
};
