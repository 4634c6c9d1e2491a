#include "features/chat/toggle_chat_layout.h"

REGISTER(ToggleChatLayout, ChatButton);

// It outlives the match, and what was said since the last one has waited for it.
void ToggleChatLayout::OnEnabled() {
  ChatButton::OnEnabled();
  Post([this] { RefreshBadge(0); });
}

void ToggleChatLayout::SetExpanded(bool isExpanded) {
  imgBg->SetLocalImage(isExpanded ? "chat_toggle_expanded" : "chat_toggle_collapsed", AtlasType::UI);
}
