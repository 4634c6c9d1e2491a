#include "features/chat/toggle_chat_layout.h"

REGISTER(ToggleChatLayout, ChatButton);

void ToggleChatLayout::SetExpanded(bool isExpanded) {
  imgBg->SetLocalImage(isExpanded ? "chat_toggle_expanded" : "chat_toggle_collapsed", AtlasType::UI);
}
