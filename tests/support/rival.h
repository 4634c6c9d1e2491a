#pragma once

#include <deque>
#include <mutex>

#include "model/security_helper.h"
#include "net/transport/udp_host.h"
#include "tests/support/friend.h"
#include "tests/support/line_match.h"

struct GameServer;
struct Lobby;
struct MapType;

// Another person who looks for a match and plays it, without the game: it speaks for itself at the mediator and at the
// game server, and sees the match as a game would, by its own prediction.
class Rival : public Friend, UdpHost::Listener {
 public:
  Rival(const std::string& token, int id) : Friend(token), mId(id) {}

  void LookForMatch();
  void JoinParty(const std::string& partyId);  // and is ready
  void AwaitLobby();
  void GoToServer();  // as far as the join
  void GoToServer(const Lobby& lobby);
  // Plays up to now.
  void Step();
  void ShowEmoji(int itemId);

  int GetId() const { return mId; }
  const Ref<RankedLobby>& GetLobby() const { return mLobby; }
  // Null as long as there is none.
  const SimPlayer* Find(int playerId) { return mClient ? mClient->run.world.FindPlayer(playerId) : nullptr; }

  bool isAttacking = false;  // else it stands still
  int ownPort = 0;           // of the game server, when it is to have another line than the game

 private:
  void OnPeerConnected(UdpHost::Peer) override { mIsConnected = true; }
  void OnPeerDisconnected(UdpHost::Peer, const GameSocketDisconnectInfo&) override { mIsConnected = false; }
  void OnReceive(UdpHost::Peer, std::string_view message) override;
  void Connect(const GameServer& server);
  void Join(const std::string& token, const MapType* map);
  void Attack();

  const int mId;
  const SecurityHelper mCipher{ProjectSettings::API_ENCRYPTION_SECRET_KEY};
  Ref<RankedLobby> mLobby;
  std::unique_ptr<LineMatch::Client> mClient;
  double mNextTick = 0;  // real time
  std::atomic<bool> mIsConnected{false};
  std::mutex mLock;
  std::deque<Ref<BaseGameSocketData>> mReceived;  // under the lock
  std::unique_ptr<UdpHost> mHost;                 // last, so that its thread ends before what it uses
};
