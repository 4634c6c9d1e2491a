/*
 * Opens the referee's page on a made-up match, for looking at it without servers. OpenMatch builds
 * the match, then a lobby from the same players, and creates the page last, once both are known.
 * OpenPanel goes on from there and taps a button of the page with a made-up finger.
 */
#include "engine/pointer.h"
#include "engine/tween.h"
#include "features/rooms/referee/referee_layout.h"
#include "features/samples/sample_match.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

// A match of a lobby whose admin I am, with a substitute and two who watch.
RefereeLayout& OpenMatch(const MapType& map) {
  // The season comes before the match, and known.match may be read only after CreateSampleMatch.
  StartSampleSeason();
  CreateSampleMatch(map);
  Match& match = *known.match;
  // These ids follow on from the map's own players, who are numbered from 1. A map for more than
  // eight would get the same id twice.
  for (int id : {9, 10, 11}) {
    match.matchPlayers.push_back(MatchPlayer::Of(MakeSamplePlayer(id)));
    if (id == 9 && !map.mapMode->isFFA) match.matchPlayers.back()->team = Team::RED;
    match.matchPlayers.back()->isSubstitute = id == 9;
  }
  // Places 1 and 2 must be filled, so the map needs at least two players besides me.
  match.matchPlayers[1]->isPenalized = true;
  match.matchPlayers[1]->penalizedTime = -12;
  match.matchPlayers[2]->isShownYellowCard = true;
  match.gamePlayState = GamePlayState::PAUSED;
  known.lobby = std::make_shared<Lobby>();
  known.lobby->name = "Lena's room";
  known.lobby->gameServerZone = "Europe";
  known.lobby->matchOptions = match.options;
  // The lobby has to be filled before its first and last players are given their roles below.
  for (const Ref<MatchPlayer>& player : match.matchPlayers) known.lobby->AddPlayer(player->player);
  known.lobby->players[0]->isAdmin = true;
  known.lobby->players.back()->isReferee = true;
  return RefereeLayout::Create(BaseController::GetCurrentActivity()->GetNode());
}

void OpenPanel(const MapType& map, const char* button) {
  RefereeLayout& layout = OpenMatch(map);
  // The page gets half a second to settle before the button's place is read.
  Tween::After(layout, 0.5f, [&layout, button] {
    const Vec2 place = layout.Find<Node>(button).GetPosition().XY() + Vec2{20, -20};  // from its corner
    Pointer::Feed(TouchPhase::BEGAN, place, 7);
    // The same finger, 7, is lifted, so that both touches make one tap. The place is copied, as
    // the outer function is over by then.
    Tween::After(layout, 0.1f, [place] { Pointer::Feed(TouchPhase::ENDED, place, 7); });
  });
}

const Sample SAMPLES[] = {
    {"RefereeLayout", [] { OpenMatch(*MapType::STREETBALL_CLASSIC_4V4); }},
    {"RefereeLayoutTeams", [] { OpenPanel(*MapType::STREETBALL_CLASSIC_4V4, "TeamsButton"); }},
    {"RefereeLayoutCards", [] { OpenPanel(*MapType::STREETBALL_CLASSIC_4V4, "CardsButton"); }},
    {"RefereeLayoutAll", [] { OpenPanel(*MapType::JAPAN_CLASSIC_V6, "TeamsButton"); }},
};

}  // namespace
