#include "features/match/hud/player_red_card_item.h"

#include "common/markup_text.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/match/types.h"

REGISTER(PlayerRedCardItem, BaseController);

PlayerRedCardItem& PlayerRedCardItem::Create(Node& parent, const Ref<MatchPlayer>& matchPlayer) {
  const bool isRed = matchPlayer->team == Team::RED;
  auto& item = CreatePrefab<PlayerRedCardItem>(
      isRed ? "MatchRedPlayerRedCardItem" : "MatchBluePlayerRedCardItem", &parent);
  item.mMatchPlayer = matchPlayer;
  if (matchPlayer->player) item.tvUsername->SetText(EscapeMarkup(matchPlayer->player->username));
  return item;
}

void PlayerRedCardItem::OnStart() {
  BaseController::OnStart();
  InvokeRepeatingAction(1, {this, &PlayerRedCardItem::RefreshTime}, true);
}

void PlayerRedCardItem::RefreshTime() {
  const Ref<Match> match = GetMatch();
  if (!match) return;
  const int remaining = mMatchPlayer->penalizedTime - match->currentTime + SENDING_OFF_TIME;
  if (remaining > 0) tvRemainingTime->SetText(std::to_string(remaining));
}

void PlayerRedCardItem::OnGamePlayerPenalizationFinished(const Ref<MatchPlayer>& matchPlayer) {
  if (matchPlayer->id == mMatchPlayer->id) Destroy();
}

void PlayerRedCardItem::OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool) {
  if (matchPlayer->id == mMatchPlayer->id) Destroy();
}
