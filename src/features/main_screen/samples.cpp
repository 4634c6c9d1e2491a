/*
 * Plays two scripted samples of the main screen. The first hands made-up mediator messages to the
 * game at fixed seconds, so that a party forms, gets ready, looks for a match and finds one. The
 * second signs in a sample player, opens the screen and then reports the end of a ranked match
 * with its rewards. The table at the end gives each script its name.
 */
#include "core/controller/listeners.h"
#include "engine/tween.h"
#include "features/main_screen/main_fragment.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/end/match_end_manager.h"
#include "features/samples/sample_match.h"
#include "features/samples/sample_shop.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

// An evening: alone at first, then with one friend, with three, and on the way to a match. A shot picks its moment.
void PlayEvening(Node& screen) {
  using Type = MediatorSocketDataType;
  // The message shares the player and holds no copy, so the flag set after it was put in still
  // goes out with it.
  auto join = [](const Ref<Player>& player, bool isReady) {
    PlayerJoinedToPartyData joined;
    joined.player = player;
    player->isReady = isReady;
    HearFromMediator(Type::PLAYER_JOINED_TO_PARTY, joined);
  };
  // The party is created with player 1 as its admin before friend 4 joins it, both in the same
  // step.
  Tween::After(screen, 2, [join] {
    CreatePartyResponseData created;
    created.isSuccess = true;
    created.party = std::make_shared<Party>();
    created.party->players = {MakeSamplePlayer(1)};
    created.party->players[0]->isAdmin = true;
    HearFromMediator(Type::CREATE_PARTY_RESPONSE, created);
    join(MakeSamplePlayer(4), false);
  });
  Tween::After(screen, 4, [join] {
    join(MakeSamplePlayer(3), true);
    join(MakeSamplePlayer(5), true);
  });
  Tween::After(screen, 6, [] {
    // One message for each of the four, also for 3 and 5, who joined as ready.
    for (int id : {1, 3, 4, 5}) {
      PlayerSettedReadyForPartyData ready;
      ready.playerId = id;
      HearFromMediator(Type::PLAYER_SETTED_READY_FOR_PARTY, ready);
    }
  });
  Tween::After(screen, 8,
               [] { HearFromMediator(Type::PARTY_MATCH_MAKING_STARTED, BaseMediatorSocketData()); });
  Tween::After(screen, 10, [] {
    PartyMatchFoundData found;
    found.rankedLobby = MakeSampleRankedLobby(*MapType::FUTSAL_CLASSIC_4V4);
    found.rankedLobby->isPlayingInGameServer = true;
    HearFromMediator(Type::PARTY_MATCH_FOUND, found);
  });
  Tween::After(screen, 12, [] { Tell(&GameSocketListener::OnGameSocketConnect); });
}

// What a match has brought is on its way.
void ComeFromMatch() {
  SignInSamplePlayer();
  User& me = *GetUser();
  // The figures before and after the match must agree. Level 4 stands at 40 of 100, and 90 are
  // won: 60 fill the level and 30 are left over, which are the 30 of 150 in level 5. The total
  // goes from 340 to 430.
  me.level = 4;
  me.totalExperience = 340, me.currentLevelExperience = 40, me.nextLevelExperience = 100;
  auto end = std::make_shared<RankedMatchEndData>();
  end->rewardExperience = 90, end->rewardCoin = 60, end->rewardGem = 2;
  end->newLevel = 5;
  end->packetSlot = MakeSampleSlot(1, 0);
  end->totalExperience = 430, end->currentLevelExperience = 30, end->nextLevelExperience = 150;
  BaseController::GetCurrentActivity()->StartFragment<MainFragment>();
  // Waits a second after the screen was started. The manager gets the result first, and only then
  // is the dialog said to be closed.
  Tween::After(*BaseController::GetCurrentActivity(), 1, [end] {
    MatchEndManager::GetInstance()->OnGameRankedMatchEnd(end, nullptr);
    SendEvent(MatchEndDialog::EVENT_CLOSED, end);
  });
}

const Sample SAMPLES[] = {{"MainFragment", PlayEvening}, {"MainFragmentRewards", ComeFromMatch}};

}  // namespace
