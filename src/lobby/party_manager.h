#pragma once

#include "core/base_manager.h"

struct LeaveFromPartyResponseData;
struct PartyListItem;

// The party that the player is in, and the ranked lobby that matchmaking forms from it, as the mediator tells of
// them. Every ranked match starts from a party; who plays alone is in a party of one.
class PartyManager final : public BaseManager<PartyManager> {
 public:
  using LeaveListener = std::function<void(const LeaveFromPartyResponseData&)>;

  Ref<Party> GetParty() const { return mParty; }
  Ref<RankedLobby> GetRankedLobby() const { return mRankedLobby; }
  bool IsPartyExists() const { return mParty != nullptr; }
  Ref<Player> GetMyPlayer() const;  // in the ranked lobby, or else in the party
  bool IsMeAdmin() const;

  // The button of every screen that starts a match: ready in the party that there is, or in a new one of one.
  void Play();
  void CreateParty(const std::string& name, const std::string& password, int minTrophy);
  void CreateQuickParty();
  void CreatePartyAndInvitePlayer(int playerId);
  void JoinToParty(const PartyListItem& partyListItem, const Text& password);
  void LeaveFromParty(LeaveListener listener);  // which may be null
  void SendReady();
  void SendUnready();

  void OnMediatorSocketDataReceive(const MediatorSocketDataType* dataType,
                                   const Ref<BaseMediatorSocketData>& baseData) override;

 private:
  ListenerSource<PartyListener> mListeners;
  Ref<Party> mParty;
  Ref<RankedLobby> mRankedLobby;
};
