#pragma once

#include "core/controller/base_controller.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/addressable_prefab_view.h"
#include "ui/widgets/text_view.h"

struct MatchPlayer;
struct ShoutType;

// What a player says, over their head: my own word at once, others' when it arrives. Its node stays awake, the bubble
// comes and goes.
class PlayerBubbleLayout : public BaseController {
 public:
  void SetPlayer(const Ref<MatchPlayer>& matchPlayer) { mMatchPlayer = matchPlayer; }

  void PrepareUi() override;

 protected:
  bool IsThisPlayer(int playerId) const;
  bool IsMe() const;
  void Open();
  void Close(float seconds, const Ease& ease);
  bool IsOpen() const { return mIsOpen; }  // no longer while it shrinks

 private:
  Child<Node> trBubble{this, "Bubble"};
  Ref<MatchPlayer> mMatchPlayer;
  bool mIsOpen = false;
};

class PlayerEmojiLayout final : public PlayerBubbleLayout {
 public:
  void Hear(Ears& on) override;

 private:
  void ShowEmoji(int itemId);

  Child<AddressableImageView> imgEmoji{this, "Bubble/Emoji"};
  Child<AddressablePrefabView> apv{this, "Bubble/AddressablePrefabView"};
};

class PlayerShoutLayout final : public PlayerBubbleLayout {
 public:
  void Hear(Ears& on) override;

 private:
  void ShowShout(const ShoutType* shoutType);
  void HidePopup();

  Child<TextView> tvShout{this, "Bubble/ShoutText"};
};
