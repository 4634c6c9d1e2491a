/*
 * Keeps the player's party and ranked lobby as the mediator's messages bring them, and answers
 * from these who the player is. OnMediatorSocketDataReceive fills both fields, which are null
 * until then; a new party is passed on to the listeners, a found match leads to the game. Messages
 * of other types are ignored.
 */
#include "lobby/party_manager.h"

#include "match/match_events.h"
#include "model/messages/party_messages.h"
#include "model/room_records.h"
#include "model/user_records.h"
#include "ui/activity_type.h"

REGISTER_MANAGER(PartyManager);

Ref<Player> PartyManager::GetMyPlayer() const {
  // A known lobby goes before the party, so IsMeAdmin then speaks of the player in the lobby.
  if (mRankedLobby) return mRankedLobby->GetMyPlayer();
  return mParty ? mParty->GetMyPlayer() : nullptr;
}

bool PartyManager::IsMeAdmin() const {
  const Ref<Player> me = GetMyPlayer();
  return me && me->isAdmin;
}

void PartyManager::OnMediatorSocketDataReceive(const MediatorSocketDataType*,
                                               const Ref<BaseMediatorSocketData>& baseData) {
  if (auto* created = dynamic_cast<const CreatePartyResponseData*>(baseData.get())) {
    mParty = created->party;
    mListeners.ForEach([&](PartyListener& listener) { listener.OnPartyCreated(mParty); });
  } else if (auto* found = dynamic_cast<const PartyMatchFoundData*>(baseData.get())) {
    mRankedLobby = found->rankedLobby;
    // A lobby that is already playing is stored, but opens nothing. Otherwise the hiding is set
    // later than the opening of the game, 3 against 2.
    if (mRankedLobby->isPlayingInGameServer) return;
    InvokeDelayedAction(2, [] { StartActivity(ActivityType::GAME); });
    InvokeDelayedAction(3, [] { SendEvent(VersusEvents::EVENT_HIDE); });
  }
}

void PartyManager::Play() { mParty ? SendReady() : CreateQuickParty(); }
void PartyManager::CreateParty(const std::string&, const std::string&, int) {}
void PartyManager::CreateQuickParty() {}
void PartyManager::CreatePartyAndInvitePlayer(int) {}
void PartyManager::JoinToParty(const PartyListItem&, const Text&) {}
void PartyManager::LeaveFromParty(LeaveListener) {}
void PartyManager::SendReady() {}
void PartyManager::SendUnready() {}
