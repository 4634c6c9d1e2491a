/*
 * Announces a new level and presents its rewards one after another. Show queues the dialog with
 * the match data, which PrepareUi and the later steps read without a check. Reveal brings out the
 * rewards and then the claim button; with no rewards the button stays hidden and IsLeavingByItself
 * returns true.
 */
#include "features/leagues/level_up_dialog.h"

#include "core/device/audio_manager.h"
#include "features/rewards/pictures/reward_item_layout.h"
#include "model/rewards/records.h"
#include "model/rooms/match_messages.h"
#include "model/shop/product_types.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"
#include "ui/fx.h"

REGISTER(LevelUpDialog, AnnouncementDialog);

LevelUpDialog::LevelUpDialog() : AnnouncementDialog({"Level", "LevelUp", AudioType::LEVEL_UP}) {}

void LevelUpDialog::Show(BaseActivity& activity, const Ref<RankedMatchEndData>& rankedMatchEndData) {
  DialogQueueManager::GetInstance()->AddDialog<LevelUpDialog>(
      activity,
      [rankedMatchEndData](LevelUpDialog& dialog) { dialog.mRankedMatchEndData = rankedMatchEndData; });
}

void LevelUpDialog::SetListeners() {
  AnnouncementDialog::SetListeners();
  btnClaim->SetOnClickAction([this] { Close(); });
}

void LevelUpDialog::PrepareUi() {
  AnnouncementDialog::PrepareUi();
  tvLevel->SetText(std::to_string(mRankedMatchEndData->newLevel));
  SetLight(Color::Rgb(0xFFC629));
  // Hidden until ShowRewards has started the last reward, so it can't be pressed before.
  btnClaim->SetVisible(false);
  btnClaim->StartFlashAnimation();
}

void LevelUpDialog::OnLayoutReady() {
  AnnouncementDialog::OnLayoutReady();
  InvokeDelayedAction(LANDING, [] { AudioManager::Play(AudioType::SCORE); });
  SendEvent(EVENT_SHOWN);
}

bool LevelUpDialog::IsLeavingByItself() const {
  const Ref<LevelUpReward>& levelReward = mRankedMatchEndData->levelReward;
  // Also guards ShowRewards, which dereferences levelReward.
  return !levelReward || levelReward->rewards.empty();
}

void LevelUpDialog::Reveal() {
  AnnouncementDialog::Reveal();
  if (!IsLeavingByItself()) ShowRewards();
}

void LevelUpDialog::ShowRewards() {
  Tween::AnchoredY(*trContent, trContent->GetRectangle()->GetAnchoredPosition().y + 350, 0.2f)
      .Ease(Ease::OUT_QUAD);
  Tween::Scale(*trContent, 0.7f, 0.2f).Ease(Ease::OUT_QUAD);
  const float STEP = 0.2f;  // seconds from one present to the next
  float delay = 0;
  for (const Ref<Reward>& reward : mRankedMatchEndData->levelReward->rewards) {
    Node& tile = *CreatePrefab("LevelUpReward", trRewards.Get());
    const ProductType* type = reward->GetProductType();
    // A reward without a product type counts as no currency and gets the second background.
    const bool isCurrency = type && type->IsCurrency();
    tile.GetComponent<Image>()->SetSpriteName(isCurrency ? "inventory_item_bg_blue"
                                                         : "inventory_item_bg_purp");
    RewardItemLayout::Create(*tile.FindChild("Reward"), *reward);
    // Keeps the tile out of sight until its delay is over.
    tile.SetScale(0);
    // The delay grows before it is used: three rewards start at 0.2, 0.4 and 0.6 seconds, and the
    // button below comes at 0.6 with the last.
    Fx::PopIn(tile).Delay(delay += STEP);
  }
  InvokeDelayedAction(delay, [this] {
    btnClaim->SetVisible(true);
    Fx::PopIn(btnClaim->GetNode());
  });
}

void LevelUpDialog::Close() {
  AnnouncementDialog::Close();
  Fx::PopOut(*trRewards);
  Fx::PopOut(btnClaim->GetNode());
}
