/*
 * Fills the rows of three event rankings from their records. Create makes the prefab under the
 * given parent and hands the record to SetData, which passes user, rank and score text to SetPlace
 * of the base row. Two of the kinds also keep the record, since their Refresh reads the reward
 * from it; the third draws no reward.
 */
#include "features/events/boards/leaderboard_rows.h"

#include "core/tools/number_extension.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/events/pick_the_winner_records.h"
#include "model/events/records.h"
#include "model/shop/records.h"

REGISTER(GameEventLeaderboardListItemLayout, RankRow);
REGISTER(DailyLeagueEventLeaderboardListItemLayout, RankRow);
REGISTER(PickTheWinnerEventLeaderboardListItemLayout, RankRow);

void ShowBox(Image& image, const Box& box) {
  const BoxType* type = box.GetBoxType();
  // Switched both ways, so that a picture hidden for an unknown type comes back when the next box
  // has a known one.
  image.GetNode().SetActive(type != nullptr);
  if (type) image.SetSpriteName("AaBoxAtlas/" + type->GetSpriteName(true));
}

GameEventLeaderboardListItemLayout& GameEventLeaderboardListItemLayout::Create(
    Node& parent, const Ref<GameEventLeaderboard>& leaderboard, bool isMyListItemLayout) {
  auto& row = CreatePrefab<GameEventLeaderboardListItemLayout>(&parent);
  row.SetData(leaderboard, isMyListItemLayout);
  return row;
}

void GameEventLeaderboardListItemLayout::SetData(const Ref<GameEventLeaderboard>& leaderboard,
                                                 bool isMyListItemLayout) {
  // Stored before SetPlace: should the base row refresh from there, Refresh already finds the new
  // record.
  mLeaderboard = leaderboard;
  SetPlace(leaderboard->GetUser(), leaderboard->rank, std::to_string(leaderboard->GetTotalProgress()),
           isMyListItemLayout);
}

void GameEventLeaderboardListItemLayout::Refresh() {
  RankRow::Refresh();
  const auto& reward = mLeaderboard->reward;
  // No reward and a reward without an item both end in null, which hides the whole reward node and
  // leaves the price layout unfilled.
  const Ref<Item> item = reward ? reward->GetItem() : nullptr;
  trReward->SetActive(item != nullptr);
  if (item) priceLayout->SetData(GetPriceType(item->type), ToStringFormatted(reward->count));
}

DailyLeagueEventLeaderboardListItemLayout& DailyLeagueEventLeaderboardListItemLayout::Create(
    Node& parent, const Ref<DailyLeagueEventLeaderboard>& leaderboard, bool isMyListItemLayout) {
  auto& row = CreatePrefab<DailyLeagueEventLeaderboardListItemLayout>(&parent);
  row.SetData(leaderboard, isMyListItemLayout);
  return row;
}

void DailyLeagueEventLeaderboardListItemLayout::SetData(const Ref<DailyLeagueEventLeaderboard>& leaderboard,
                                                        bool isMyListItemLayout) {
  mLeaderboard = leaderboard;
  SetPlace(leaderboard->user, leaderboard->rank, std::to_string(leaderboard->score), isMyListItemLayout);
}

void DailyLeagueEventLeaderboardListItemLayout::Refresh() {
  RankRow::Refresh();
  // Null for a place without a reward as well as for a reward without a box. A box of unknown type
  // is another case: trReward stays active and ShowBox hides only the picture in it.
  const Ref<Box> box = mLeaderboard->reward ? mLeaderboard->reward->GetBox() : nullptr;
  trReward->SetActive(box != nullptr);
  if (box) ShowBox(*imgReward, *box);
}

PickTheWinnerEventLeaderboardListItemLayout& PickTheWinnerEventLeaderboardListItemLayout::Create(
    Node& parent, const Ref<PickTheWinnerEventLeaderboard>& leaderboard, bool isMyListItemLayout) {
  auto& row = CreatePrefab<PickTheWinnerEventLeaderboardListItemLayout>(&parent);
  row.SetData(leaderboard, isMyListItemLayout);
  return row;
}

void PickTheWinnerEventLeaderboardListItemLayout::SetData(
    const Ref<PickTheWinnerEventLeaderboard>& leaderboard, bool isMyListItemLayout) {
  // The record isn't kept, as nothing in this row reads it after SetPlace.
  SetPlace(leaderboard->user, leaderboard->rank, std::to_string(leaderboard->score), isMyListItemLayout);
}
