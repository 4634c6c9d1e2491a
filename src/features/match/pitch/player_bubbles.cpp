#include "features/match/pitch/player_bubbles.h"

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "features/match/bots/bot_emoji_controller.h"
#include "features/match/match_events.h"
#include "features/match/pad/game_pad_emoji_layout.h"
#include "features/match/pad/game_pad_shout_layout.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/start/config_records.h"

REGISTER(PlayerEmojiLayout, BaseController);
REGISTER(PlayerShoutLayout, BaseController);

void PlayerBubbleLayout::PrepareUi() {
  BaseController::PrepareUi();
  trBubble->SetActive(false);
}

bool PlayerBubbleLayout::IsThisPlayer(int playerId) const {
  // Until SetPlayer has been called nobody matches, and such events are dropped.
  return mMatchPlayer && mMatchPlayer->id == playerId;
}
bool PlayerBubbleLayout::IsMe() const { return mMatchPlayer && mMatchPlayer->IsMe(); }

void PlayerBubbleLayout::Open() {
  mIsOpen = true;
  // A bubble may reopen while it shrinks. Without this the old tween would go on and hide the new
  // word when it completes.
  Tween::Kill(*trBubble);
  trBubble->SetActive(true);
  Tween::Scale(*trBubble, 1, 0.2f).From(Vec2{0, 0}).Ease(Ease::OUT_BACK);
}

void PlayerBubbleLayout::Close(float seconds, const Ease& ease) {
  // Cleared before the shrinking starts, so an emoji that comes meanwhile counts as a first one
  // and gets its own full time.
  mIsOpen = false;
  Tween::Kill(*trBubble);
  Tween::Scale(*trBubble, 0, seconds).Ease(ease).OnComplete([this] { trBubble->SetActive(false); });
}

// ---- Emojis

void PlayerEmojiLayout::Hear(Ears& on) {
  auto show = [this](int playerId, int itemId) {
    if (IsThisPlayer(playerId)) ShowEmoji(itemId);
  };
  on(GamePadEmojiLayout::EVENT_EMOJI_SELECTED, [this](int itemId) {
    if (IsMe()) ShowEmoji(itemId);
  });
  on([show](const EmojiData& data) { show(data.playerId, data.itemId); });
  on(BotEmojiController::EVENT_SEND_EMOJI, show);
  on(MatchReplayEvents::EVENT_SHOW_EMOJI,
     [show](const Ref<EmojiData>& data) { show(data->playerId, data->itemId); });
}

// A second one takes the first one's place, and goes at its time.
void PlayerEmojiLayout::ShowEmoji(int itemId) {
  const Ref<Item> item = known.items.GetById(itemId);
  // An unknown id makes no sound and opens no bubble.
  if (!item) return;
  AudioManager::Play(AudioType::EMOJI);
  // Must be read before Open, which sets the flag. If the duration were 3 s, a second emoji after
  // 2 s would stay for 1 s, since it starts no timer.
  const bool isFirst = !IsOpen();
  Open();
  imgEmoji->SetVisible(!item->isPrefab);
  apv->SetVisible(item->isPrefab);
  item->isPrefab ? apv->SetPrefab(item->key + "_gameprefab") : imgEmoji->SetImage(item->key);
  if (isFirst) InvokeDelayedAction(GetConfig().emojiDuration, [this] { Close(0.1f, Ease::OUT_QUART); });
}

// ---- Shouts

void PlayerShoutLayout::Hear(Ears& on) {
  on(GamePadShoutLayout::EVENT_SHOUT_SELECTED, [this](const ShoutType* shoutType) {
    if (IsMe()) ShowShout(shoutType);
  });
  auto show = [this](const ShoutData& data) {
    if (IsThisPlayer(data.playerId)) ShowShout(data.GetShoutType());
  };
  on(show);
  on(MatchReplayEvents::EVENT_SHOW_SHOUT, [show](const Ref<ShoutData>& data) { show(*data); });
}

void PlayerShoutLayout::ShowShout(const ShoutType* shoutType) {
  if (!shoutType) return;  // a word of a later version
  AudioManager::Play(AudioType::EMOJI);
  tvShout->SetString(shoutType->displayTextKey);
  Open();
  // Unlike emojis, a shout asks for its closing even if the bubble is already open.
  InvokeDelayedAction(2, {this, &PlayerShoutLayout::HidePopup}, true);
}

void PlayerShoutLayout::HidePopup() { Close(0.2f, Ease::IN_BACK); }
