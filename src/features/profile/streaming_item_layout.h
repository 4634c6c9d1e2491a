#pragma once

#include "ui/view.h"
#include "ui/widgets/addressable_image_view.h"

struct StreamingBadge;
struct UserStreamerBadge;

// A channel on which players stream, in colour if this one does.
class StreamingItemLayout final : public View {
 public:
  static inline const Event<Ref<UserStreamerBadge>> EVENT_OPEN_STREAMER_BADGE;

  void SetData(const Ref<StreamingBadge>& streamingBadge, const Ref<UserStreamerBadge>& userStreamerBadge);

  void SetListeners() override;

 private:
  void Refresh();

  Child<AddressableImageView> aivBackground{this, "Background"}, aivIcon{this, "Icon"};

  Ref<StreamingBadge> mStreamingBadge;
  Ref<UserStreamerBadge> mUserStreamerBadge;  // null for who has none
};
