/*
 * Queues reveal dialogs for won emojis and builds the pictures that they show. Both Show functions
 * drop an empty list, copy a filled one into the dialog and choose its wrapping: a pack with a
 * title, or a box. The reveal then asks for each emoji by index, large on its own or smaller in a
 * row.
 */
#include "features/rewards/dialogs/emoji_reward_dialog.h"

#include "core/tools/string_key.h"
#include "features/rewards/reward_row.h"
#include "model/collection/item_types.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/addressable_prefab_view.h"

REGISTER(EmojiRewardDialog, RevealDialog);
REGISTER(EmojiBoxRewardDialog, EmojiRewardDialog);

// An emoji is a picture, or a prefab that moves.
static Node& CreateEmoji(Node& parent, const Emoji& emoji, float size) {
  // The two kinds load differently: a still picture by its plain key, a moving one by the key with
  // "_uiprefab" added. Callers get a node either way.
  if (!emoji.isPrefab) return AddressableImageView::Create(parent, emoji.key, size, size).GetNode();
  return AddressablePrefabView::Create(parent, emoji.key + "_uiprefab", false, size, size).GetNode();
}

void EmojiRewardDialog::Show(BaseActivity& activity, const std::vector<EmojiReward>& emojiRewards,
                             int dialogQueueGroup) {
  if (emojiRewards.empty()) return;
  Queue<EmojiRewardDialog>(activity, dialogQueueGroup, [=](EmojiRewardDialog& dialog) {
    dialog.SetPack(*PackType::EMOJI_PACK);
    dialog.mEmojiRewards = emojiRewards;
    dialog.SetTitle(StringKey::EMOJI_REWARD_DIALOG_TITLE_SINGLE_EMOJI,
                    StringKey::EMOJI_REWARD_DIALOG_TITLE_MULTI_EMOJIS);
  });
}

void EmojiBoxRewardDialog::Show(BaseActivity& activity, const std::vector<EmojiReward>& emojiRewards,
                                int dialogQueueGroup) {
  if (emojiRewards.empty()) return;
  Queue<EmojiBoxRewardDialog>(activity, dialogQueueGroup, [=](EmojiBoxRewardDialog& dialog) {
    // The box is the epic one whatever emojis are inside, and no title is set here.
    dialog.SetBox(*BoxType::EPIC);
    dialog.mEmojiRewards = emojiRewards;
  });
}

// The index must be below GetRewardCount, as it isn't checked here or in CreateRow.
Node& EmojiRewardDialog::CreateReward(Node& parent, int index) {
  return CreateEmoji(parent, mEmojiRewards[size_t(index)].emoji, 400);
}

RewardRow& EmojiRewardDialog::CreateRow(Node& content, int index) {
  const EmojiReward& reward = mEmojiRewards[size_t(index)];
  RewardRow& row = RewardRow::Create(content, reward);
  CreateEmoji(row.GetPreview(), reward.emoji, 360);
  return row;
}
