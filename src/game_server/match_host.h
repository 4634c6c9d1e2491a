#pragma once

#include <chrono>
#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "game_server/server_match.h"
#include "net/transport/udp_host.h"

struct GameServerReport;
struct GameServerSetup;
struct JoinToGameServerRequestData;
struct MatchOrder;
class SecurityHelper;

// Many matches on one socket and one thread.
//   1. An order names a match, who plays it, and a token for each person (orders.h).
//   2. Who connects and shows a token is that player. Everybody else is sent away.
//   3. Each match ticks by its own clock. Its end is reported, and the players are let go a little later.
class MatchHost final : UdpHost::Listener {
 public:
  static constexpr std::chrono::seconds LONGEST_EMPTY{60};  // until a match without people is given up
  static constexpr std::chrono::seconds FAREWELL{15};       // after the whistle

  // Reports come from Work.
  MatchHost(const GameServerSetup& setup, std::function<void(const GameServerReport&)> report);
  ~MatchHost() override;

  int GetPort() const { return mHost->GetPort(); }
  void Obey(const MatchOrder& order);
  // Hands out what has arrived and runs the ticks that are due, after it has waited for either.
  void Work();
  // For whoever measures: how long after its time each tick begins.
  std::function<void(std::chrono::nanoseconds)> onTick;
  // From any thread: Work carries it out.
  void Post(std::function<void()> task);

 private:
  using Clock = std::chrono::steady_clock;

  struct Room {
    Room(MatchHost& server, const MatchOrder& order);
    Team GetTeam(int playerId) const;

    const std::string id;
    const bool isInLobby;  // nobody waits for its result
    std::unique_ptr<ServerMatch> match;
    Clock::time_point nextTick = Clock::now();
    Clock::time_point awake;  // from then on players are heard again
    Clock::time_point end = nextTick + LONGEST_EMPTY;
    std::map<int, UdpHost::Peer> peers;  // by player
    std::map<int, Team> teams;           // of the same, as they were reported
    bool isOver = false;
  };
  using Rooms = std::map<std::string, Room>;

  struct Seat {
    Room* room;
    int playerId;
  };

  void OnPeerConnected(UdpHost::Peer) override {}
  void OnPeerDisconnected(UdpHost::Peer peer, const GameSocketDisconnectInfo& disconnectInfo) override;
  void OnReceive(UdpHost::Peer peer, std::string_view message) override;

  void Open(const MatchOrder& order);
  void Admit(Room& room, const MatchOrder& order);
  void Dismiss(Room& room, int playerId);
  void Close(Rooms::iterator place);
  void Run(Rooms::iterator place);
  void Receive(UdpHost::Peer peer, const std::string& bytes);
  void Join(UdpHost::Peer peer, const JoinToGameServerRequestData& request);
  void Leave(UdpHost::Peer peer);
  void Send(const Room& room, const std::vector<int>& playerIds, const BaseGameSocketData& message) const;
  void ReportMoves(Room& room) const;
  void Report(const char* event, const Room& room, int playerId = 0) const;

  const std::function<void(const GameServerReport&)> mReport;
  const std::unique_ptr<SecurityHelper> mCipher;
  Rooms mRooms;
  std::map<std::string, Seat> mSeatsByToken;
  std::map<UdpHost::Peer, Seat> mSeatsByPeer;
  std::mutex mLock;
  std::condition_variable mPosted;
  std::vector<std::function<void()>> mTasks;  // under the lock
  std::unique_ptr<UdpHost> mHost;             // last, so that its thread ends before what it uses
};
