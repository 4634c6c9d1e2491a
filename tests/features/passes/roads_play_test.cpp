#include "features/passes/main_fragment_pass_layout.h"
#include "features/passes/main_fragment_trophy_layout.h"
#include "features/passes/pass_fragment.h"
#include "features/passes/trophy_road_fragment.h"
#include "features/passes/trophy_road_manager.h"
#include "model/known.h"
#include "model/passes/records.h"
#include "tests/features/rewards/presents_play_test.h"
#include "ui/recycler_view.h"

namespace {

struct RoadsPlayTest : PresentsPlayTest {
  // The first present of a road, from the tile on.
  template <class Tile, class Page>
  static void ClaimFirst(const char* cell) {
    Await("the main screen", IsOnMainScreen);
    Wait(1);
    Tap(Get<Tile>()->GetNode());
    auto find = [=]() -> const Node* {
      Page* page = Get<Page>();
      Cell* first = page ? page->template Find<RecyclerView>("Rewards").GetCell(0) : nullptr;
      const Node* button =
          first ? dynamic_cast<Component&>(*first).GetNode().FindBelow(std::string(cell) + "/ClaimButton")
                : nullptr;
      return button && button->IsActiveInHierarchy() ? button : nullptr;
    };
    Await("the present", find);
    Wait(1);
    Tap(*find());
    Await("what it is", [] { return Get<BaseDialog>() && !Get<ProgressDialog>(); });
    EXPECT_EQ(TapThrough(), "CurrencyRewardDialog ");
    EXPECT_FALSE(find());
    Tap(Get<Page>()->template Find<Node>("BackButton"));
  }
};

// The first trophy and the first new level bring a present each.
TEST_F(RoadsPlayTest, BothRoadsBeginWithAPresentAndRememberIt) {
  EXPECT_TRUE(Get<MainFragmentPassLayout>()->IsLocked());
  PlayFor(R"("gem 1")", R"("rewardTrophy": 1)");
  TapThrough();
  const int coin = GetInventory()->coin;
  ClaimFirst<MainFragmentTrophyLayout, TrophyRoadFragment>("Reward");
  EXPECT_EQ(GetInventory()->coin, coin + 100);

  Await("the main screen", IsOnMainScreen);
  PlayFor(R"("gem 5")", R"("rewardTrophy": 60, "rewardExperience": 100)");
  EXPECT_NE(TapThrough().find("TrophyRoadBadgeUpDialog"), std::string::npos);
  Await("the pass", [] { return !Get<MainFragmentPassLayout>()->IsLocked(); });
  EXPECT_EQ(GetUser()->trophyRoadTrophy, 61);
  Wait(2);
  ClaimFirst<MainFragmentPassLayout, PassFragment>("Free");

  const auto possessions = GetPossessions();
  Restart();
  EXPECT_EQ(GetPossessions(), possessions);
  EXPECT_TRUE(TrophyRoadManager::GetInstance()->GetTrophyRoadRewardById(1)->isCollected);
  EXPECT_EQ(TrophyRoadManager::GetInstance()->GetTrophyRoadClaimableItemCount(), 2);
  EXPECT_TRUE(known.freePass->passRoadRewards[0]->isCollected);
  EXPECT_FALSE(Get<MainFragmentPassLayout>()->IsLocked());
}

}  // namespace
