#pragma once

#include "features/chat/chat_button.h"
#include "ui/widgets/addressable_image_view.h"

// The button on the edge of the chat's panel, which opens and closes it.
class ToggleChatLayout final : public ChatButton {
 public:
  void SetExpanded(bool isExpanded);

  void OnEnabled() override;

 private:
  Child<AddressableImageView> imgBg{this, "Bg"};
};
