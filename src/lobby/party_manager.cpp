#include "lobby/party_manager.h"

#include "model/room_records.h"
#include "model/user_records.h"

REGISTER_MANAGER(PartyManager);

Ref<Player> PartyManager::GetMyPlayer() const {
  if (mRankedLobby) return mRankedLobby->GetMyPlayer();
  return mParty ? mParty->GetMyPlayer() : nullptr;
}

bool PartyManager::IsMeAdmin() const {
  const Ref<Player> me = GetMyPlayer();
  return me && me->isAdmin;
}

void PartyManager::Play() { mParty ? SendReady() : CreateQuickParty(); }
void PartyManager::CreateParty(const std::string&, const std::string&, int) {}
void PartyManager::CreateQuickParty() {}
void PartyManager::CreatePartyAndInvitePlayer(int) {}
void PartyManager::JoinToParty(const PartyListItem&, const Text&) {}
void PartyManager::LeaveFromParty(LeaveListener) {}
void PartyManager::SendReady() {}
void PartyManager::SendUnready() {}
