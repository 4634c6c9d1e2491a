#include "engine/scroll_view.h"
#include "features/events/leaderboard_rows.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/events/pick_the_winner_records.h"
#include "model/events/records.h"
#include "model/known.h"
#include "ui/sample.h"

namespace {

// Gold, silver, bronze, one of many, mine, unranked; with money, with a thing, without a present.
void ShowRows(Node& screen) {
  SignInSamplePlayer();
  const ItemType types[] = {ItemType::GEM, ItemType::COIN, ItemType::CASH, ItemType::HERO};
  for (int i = 0; i < 4; i++) {
    auto item = std::make_shared<Item>();
    item->id = 9200 + i;
    item->type = types[i];
    known.items.AddUnlisted(item);
  }
  Node& list = *screen.FindBelow("Content");
  const int ranks[] = {1, 2, 3, 4, 812, -1};
  for (int i = 0; i < 6; i++) {
    const int rank = ranks[i];
    const bool isMine = rank == 812;
    auto place = std::make_shared<GameEventLeaderboard>();
    place->rank = rank;
    place->userHeroEvent = std::make_shared<UserHeroEvent>();
    place->userHeroEvent->user = MakeSampleUser(isMine ? 1 : i + 2);
    place->userHeroEvent->totalProgress = 12345 / (i + 1);
    if (i < 4) {
      place->reward = std::make_shared<GameEventLeaderboard::Reward>();
      place->reward->itemId = 9200 + i;
      place->reward->count = 12000 / (i + 1);
    }
    GameEventLeaderboardListItemLayout::Create(*list.FindChild("Event" + std::to_string(i + 1)), place,
                                               isMine);

    auto guesser = std::make_shared<PickTheWinnerEventLeaderboard>();
    guesser->rank = rank;
    guesser->score = 12345 / (i + 1);
    guesser->user = place->userHeroEvent->user;
    PickTheWinnerEventLeaderboardListItemLayout::Create(*list.FindChild("Guess" + std::to_string(i + 1)),
                                                        guesser, isMine);
  }
}

const Sample SAMPLES[] = {{"EventRankRows", ShowRows}};

}  // namespace
