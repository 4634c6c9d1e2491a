#pragma once

#include "core/controller/listeners.h"
#include "engine/image.h"
#include "engine/shine.h"
#include "ui/base_dialog.h"
#include "ui/widgets/player_card_layout.h"
#include "ui/widgets/player_card_list.h"

struct MatchHistoryItem;

// The screen between a room and its match: who plays against whom. It covers the change of scenes.
//
// It closes when I have joined the match, but not before it could be read, or when the match has failed or its
// screen is gone. When nothing comes of it for long, it is a lost connection, and the player is told.
class VersusDialog final : public BaseDialog, public GameListener {
 public:
  static inline const Event<> EVENT_HIDE;
  static inline const Event<> EVENT_DESTROYED;
  static constexpr float MIN_DISPLAY_DURATION = 3;  // seconds
  static constexpr float JOIN_PATIENCE = 20;        // seconds
  static Handle<VersusDialog> instance;

  static VersusDialog& Show(const Ref<RankedLobby>& rankedLobby);
  static VersusDialog& Show(const Ref<Lobby>& lobby);
  static VersusDialog& Show(const Ref<PublicRoom>& publicRoom);  // who plays there changes: it names nobody
  // A match of the past, before it is shown again.
  static VersusDialog& Show(const Ref<MatchHistoryItem>& matchHistoryItem);
  void Close();

  void OnAwake() override;
  void PrepareUi() override;
  void OnStart() override;
  void OnDestroyed() override;
  bool OnBackPress() override { return true; }
  void OnGameMeJoined(const Ref<Match>& match) override;
  void OnGameMatchFailed() override { Close(); }
  void OnAControllerStart(BaseController& baseController) override;
  void OnAControllerDestroy(BaseController& baseController) override;

 private:
  template <class MatchRoom>
  static VersusDialog& ShowRoom(const MatchRoom& room, const std::vector<Ref<Player>>& ffaTeam);
  void RefreshPlayers();
  void RefreshMatchBegins();
  void StartOpenAnimation();
  void ShowMatchBegins();
  void GiveUp();

  Child<Node> trContent{this, "Content"};
  Child<Node> trBg{this, "Bg"};
  Child<Node> trBgRed{this, "Bg/Red"}, trBgBlue{this, "Bg/Blue"}, trBgFFA{this, "Bg/FFA"};
  Child<Node> trFxFFA{this, "Bg/FFA/Fx"};
  Child<Node> trBall{this, "MatchBegins/Ball"}, trMatchBegins{this, "MatchBegins/Text"};
  Child<TextView> tvMatchBegins{this, "MatchBegins/Text/Text"};
  Child<Node> trRedTeam{this, "RedTeam"}, trBlueTeam{this, "BlueTeam"}, trFFATeam{this, "FFATeam"};
  Child<PlayerCardList> redPlayers{this, "RedTeam/ScrollRect/Content"};
  Child<PlayerCardList> bluePlayers{this, "BlueTeam/ScrollRect/Content"};
  Child<PlayerCardList> ffaPlayers{this, "FFATeam"};
  Child<Image> imgVs{this, "Vs"};
  Child<TextView> tvAutoMatch{this, "AutoMatch"};
  Child<TextView> tvServer{this, "Server"};

  Text mServerZone;
  const GameMode* mGameMode = nullptr;
  std::vector<Ref<Player>> mRedTeam, mBlueTeam, mFFATeam;
  bool mIsFFA = false, mIsPublic = false, mIsRecorded = false, mIsClosing = false;
  int mMatchBeginsDotCount = 0;
  double mDialogOpenTime = 0;
};

class VersusDialogTeamListItemLayout final : public PlayerCardLayout {
 public:
  static VersusDialogTeamListItemLayout& Create(Node& parent, Team team);
};
