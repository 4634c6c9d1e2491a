/*
 * Opens a popup for one participant of a match and asks the game server, by player id alone, to
 * bench or field that player.
 */
#include "features/rooms/referee/referee_popup.h"

#include "model/account/user_records.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "net/servers.h"

REGISTER(RefereePopup, LobbyPlayerPopup);

void RefereePopup::Show(const Ref<MatchPlayer>& matchPlayer, ViewTarget target, Node& parent) {
  // The popup works on a Player, so the match's record is unwrapped here and must not be null.
  Create<RefereePopup>(matchPlayer->player, target, parent);
}

void RefereePopup::SendSetPlayerAsSubstituteData() {
  SetPlayerAsSubstituteData data;
  data.playerId = mPlayer->id;
  SendGameSocketData(data);
}

void RefereePopup::SendSetPlayerAsFieldedData() {
  SetPlayerAsFieldedData data;
  data.playerId = mPlayer->id;
  SendGameSocketData(data);
}
