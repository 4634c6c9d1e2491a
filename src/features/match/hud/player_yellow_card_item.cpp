#include "features/match/hud/player_yellow_card_item.h"

#include <algorithm>

#include "common/markup_text.h"
#include "core/tools/layout_extension.h"
#include "model/account/user_records.h"
#include "model/match/records.h"

REGISTER(PlayerYellowCardItem, BaseController);

void PlayerYellowCardItem::Create(Node& parent, const Ref<MatchPlayer>& matchPlayer) {
  auto& item = CreatePrefab<PlayerYellowCardItem>(&parent);
  if (matchPlayer->player) item.tvUsername->SetText(EscapeMarkup(matchPlayer->player->username));
  item.TakeFreePlace();
}

// A card that has gone leaves a gap above the others, which the next one takes.
void PlayerYellowCardItem::TakeFreePlace() {
  const std::vector<Node*>& items = GetNode().GetParent()->GetChildren();
  auto isTaken = [&](const Node* node) {
    const auto* item = node->GetComponent<PlayerYellowCardItem>();
    return item && item != this && item->mPlace == mPlace;
  };
  while (std::ranges::any_of(items, isTaken)) mPlace++;
}

void PlayerYellowCardItem::OnStart() {
  BaseController::OnStart();
  const float y = float(mPlace) * -100;
  SetAnchoredPositionY(this, y - 120);
  mAnimation = CreateSequence();
  mAnimation.Append(Tween::Alpha(*cgThis, 1, 0.5f).From(0).Delay(0.3f))
      .Join(Tween::AnchoredY(GetNode(), y, 0.3f))
      .Keep()
      .OnRewind({this, &PlayerYellowCardItem::Destroy});
  InvokeDelayedAction(3, {this, &PlayerYellowCardItem::Hide});
}
