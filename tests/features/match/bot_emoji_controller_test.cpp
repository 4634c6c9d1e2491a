#include "features/match/bots/bot_emoji_controller.h"

#include <algorithm>
#include <optional>
#include <set>

#include "bots/bot_state.h"
#include "core/controller/ears.h"
#include "features/collection/item_manager.h"
#include "model/account/requests.h"
#include "model/api_types.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "tests/features/match/match_fixture.h"
#include "tests/support/server_voices.h"

namespace {

constexpr int GOAL_EMOJI = 1;

// Four bots, who have all emojis, and what they say.
struct BotEmojiTest : MatchTest {
  BotEmojiTest() {
    auto catalogue = std::make_shared<GetInitDataResponse>();
    auto add = [&](int id, ItemType type) {
      auto item = std::make_shared<Item>();
      item->id = id;
      item->type = type;
      catalogue->items.push_back(item);
    };
    add(GOAL_EMOJI, ItemType::GOAL_EMOJI);
    for (int id = 2000; id < 2150; id++) add(id, ItemType::EMOJI);
    SayAsBackend<GetInitDataRequest>(catalogue);
    OpenMatch("FutsalMapX2");
    for (PlayerController* player : PlayerController::ALL)
      bots.push_back(&player->GetNode().AddComponent<BotEmojiController>());
    Ears& on = ears.emplace(*activity, ControllerKind::OTHER);
    on(BotEmojiController::EVENT_SEND_EMOJI, [this](int player, int item) { emojis[player].insert(item); });
    on(BotEmojiController::EVENT_SEND_GOAL_EMOJI,
       [this](int player, int item) { goalEmojis[player].insert(item); });
  }
  // Tells all bots so often that everything comes that may come.
  void Tell(auto tell) {
    emojis.clear(), goalEmojis.clear();
    for (int i = 0; i < 3000; i++) {
      for (BotEmojiController* bot : bots) tell(*bot);
    }
    EXPECT_TRUE(emojis.empty());  // nobody answers at once
    Wait(2.1f);
  }

  std::vector<BotEmojiController*> bots;  // of the players 1 to 4: red, blue, red, blue
  std::map<int, std::set<int>> emojis, goalEmojis;
  std::optional<Ears> ears;
};

TEST_F(BotEmojiTest, GoalsAndTheEndAreSpokenOf) {
  const Ref<Match> match = GetMatch();
  match->SetGameState(GameState::GOAL, Team::BLUE);
  auto score = std::make_shared<Score>();
  for (int scorer : {2, 4}) {
    score->scorePlayerId = scorer;
    Tell([&](BotEmojiController& bot) { bot.OnGameGoal(score); });
    EXPECT_EQ(emojis[2].size(), 41u);
    EXPECT_EQ(emojis[1].size(), 45u);
    EXPECT_TRUE(emojis[2].contains(2001) && !emojis[2].contains(2000));
    EXPECT_TRUE(emojis[1].contains(2000) && !emojis[1].contains(2001));
    for (auto [id, items] : goalEmojis) EXPECT_EQ(id, scorer);
  }
  score->isOwnGoal = true;
  Tell([&](BotEmojiController& bot) { bot.OnGameGoal(score); });
  EXPECT_TRUE(goalEmojis.empty());

  auto end = [](Team winner) {
    return [=](BotEmojiController& bot) {
      bot.OnGameStateChanged(GameState::PLAYING, GameState::TIME_IS_OVER, winner);
    };
  };
  Tell(end(Team::BLUE));
  EXPECT_EQ(emojis.size(), 4u);
  Tell(end(Team::NONE));
  EXPECT_TRUE(emojis.empty());
}

TEST_F(BotEmojiTest, AttacksAreSpokenOfNowAndThen) {
  const Ref<Match> match = GetMatch();
  match->SetGameState(GameState::PLAYING, Team::NONE);
  BotState danger, chance;
  danger.ballCloseToMyPenaltyArea = true;
  chance.ballCloseToOpponentPenaltyArea = chance.meClosestToBallInMyTeam = true;
  auto tick = [&] {
    bots[0]->Watch(danger);
    bots[1]->Watch(chance);
  };
  for (int i = 0; i < 100; i++) tick();  // only the first time to look is set
  Wait(4);
  tick();
  EXPECT_TRUE(emojis.empty());
  for (int i = 0; i < 30; i++) Wait(5), tick();
  EXPECT_EQ(emojis.size(), 2u);
  EXPECT_TRUE(std::ranges::includes(
      std::set{2000, 2005, 2007, 2010, 2011, 2012, 2013, 2014, 2015, 2020, 2022, 2037}, emojis[1]));
  EXPECT_GE(*emojis[2].begin(), 2023);
}

TEST_F(BotEmojiTest, TheirBubbleGoesAlsoWhenItIsFilledAgainAsItShrinks) {
  const Node& bubble = PlayerController::GetById(2)->Find<Node>("EmojiLayout/Bubble");
  const float duration = GetConfig().emojiDuration;
  SendEvent(BotEmojiController::EVENT_SEND_EMOJI, 2, 2000);
  Wait(duration + 0.05f);
  ASSERT_TRUE(bubble.IsActive());
  SendEvent(BotEmojiController::EVENT_SEND_EMOJI, 2, 2001);
  Wait(duration - 0.1f);
  EXPECT_TRUE(bubble.IsActive());
  Wait(0.3f);
  EXPECT_FALSE(bubble.IsActive());
}

}  // namespace
