#include "features/profile/streaming_item_layout.h"

#include "model/account/user_records.h"

REGISTER(StreamingItemLayout, View);

void StreamingItemLayout::SetListeners() {
  View::SetListeners();
  SetOnClickAction([this] { SendEvent(EVENT_OPEN_STREAMER_BADGE, mUserStreamerBadge); });
}

void StreamingItemLayout::SetData(const Ref<StreamingBadge>& streamingBadge,
                                  const Ref<UserStreamerBadge>& userStreamerBadge) {
  mStreamingBadge = streamingBadge;
  mUserStreamerBadge = userStreamerBadge;
  Post({this, &StreamingItemLayout::Refresh});
}

void StreamingItemLayout::Refresh() {
  const bool isActive = mUserStreamerBadge && mUserStreamerBadge->isActive;
  const std::string state = isActive ? "active" : "inactive";
  aivBackground->SetImage("profile_dialog_streaming_item_" + state + "_bg", AtlasType::UI);
  aivIcon->SetImage(mStreamingBadge->GetProfileIconKey(), AtlasType::UI);
  aivIcon->SetGrey(!isActive);
  SetEnable(isActive);
}
