#include "features/party/party_match_starting_layout.h"

#include "core/controller/telling.h"
#include "model/rooms/records.h"
#include "tests/support/event_ear.h"
#include "tests/support/widget_test.h"
#include "ui/widgets/check_box.h"
#include "ui/widgets/text_view.h"

namespace {

struct PartyMatchStartingLayoutTest : WidgetTest {
  // A line each: its tick, its text's key, and whether it is under way.
  std::string GetLines() const {
    std::string lines;
    for (const char* name : {"Step1", "Step2", "Step3"}) {
      Node& line = Find(layout, name);
      if (!line.IsActive()) continue;
      lines += line.FindBelow("CheckBox")->GetComponent<CheckBox>()->IsChecked() ? "+ " : "- ";
      lines += line.FindBelow("Text")->GetComponent<Label>()->GetText();
      lines += line.FindBelow("CircularProgressBar")->IsActive() ? " ~\n" : "\n";
    }
    return lines;
  }

  EventEar& ear = EventEar::Listen({
      {PartyMatchStartingLayout::EVENT_SHOW, "shown"},
      {PartyMatchStartingLayout::EVENT_HIDE, "hidden"},
  });
  PartyMatchStartingLayout& layout =
      BaseController::CreatePrefab<PartyMatchStartingLayout>("PartyMatchStartingLayout", &canvas);
};

TEST_F(PartyMatchStartingLayoutTest, ItsLinesTellHowFarTheSearchIs) {
  const std::string SEARCHING = "- Looking for a match... ~\n", FOUND = "+ Match found!\n";
  const std::string WAITING = FOUND + "- Looking for a free pitch... ~\n";
  const std::string CONNECTED = FOUND + "+ You're in\n";
  Wait(0.1f);
  using Party = PartyListener;
  struct {
    const char* what;
    std::function<void()> happens;
    std::string lines;
  } const ROAD[] = {
      {"started", [&] { Tell(&Party::OnPartyMatchMakingStarted); }, SEARCHING},
      {"found", [&] { Tell(&Party::OnPartyMatchFound, nullptr); }, WAITING},
      {"dedicated", [&] { Tell(&Party::OnRankedLobbyGameServerIsDedicated, std::make_shared<GameServer>()); },
       FOUND + "- Heading to the pitch... ~\n"},
      {"connected", [] { Tell(&GameSocketListener::OnGameSocketConnect); },
       CONNECTED + "- Waiting for the others... ~\n"},
      {"released", [&] { Tell(&Party::OnRankedLobbyGameServerIsReleased); }, WAITING},
      {"all there", [&] { Tell(&Party::OnRankedLobbyAllPlayersConnectedToGameServer, "match"); },
       CONNECTED + "+ Everyone's here!\n"},
      {"broken", [&] { Tell(&Party::OnRankedLobbyMatchMakingIsBroken); }, SEARCHING},
  };
  for (const auto& [what, happens, lines] : ROAD) {
    happens();
    Wait(0.1f);
    EXPECT_EQ(GetLines(), lines) << what;
    EXPECT_TRUE(PartyMatchStartingLayout::IsVisible()) << what;
  }
}

TEST_F(PartyMatchStartingLayoutTest, ItIsThereAsLongAsTheSearchAndSaysSoOnce) {
  Wait(0.1f);
  EXPECT_EQ(ear.Take(), "hidden ");
  EXPECT_FALSE(layout.GetNode().IsActive());
  const std::function<void()> ENDS[] = {
      [&] { Tell(&PartyListener::OnPartyMatchMakingCanceled); },
      [&] { Tell(&PartyListener::OnPartyPlayerUnready, nullptr); },
      [&] { Tell(&PartyListener::OnRankedLobbySomePlayersCouldNotConnectToGameServer); },
      [&] { Tell(&PartyListener::OnPartyMeLeft); },
  };
  for (const auto& end : ENDS) {
    Tell(&PartyListener::OnPartyMatchMakingStarted);
    Tell(&PartyListener::OnPartyMatchMakingStarted);
    Wait(1);
    EXPECT_TRUE(layout.GetNode().IsActive());
    EXPECT_NEAR(Find(layout, "Panel").GetRectangle()->GetAnchoredPosition().x, -30, 1) << "it has slid in";
    end();
    end();
    EXPECT_EQ(ear.Take(), "shown hidden ");
    EXPECT_FALSE(layout.GetNode().IsActive());
  }
}

}  // namespace
