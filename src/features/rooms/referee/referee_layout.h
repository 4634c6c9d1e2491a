#pragma once

#include "core/controller/listeners.h"
#include "engine/image.h"
#include "ui/tap_guard.h"
#include "ui/view.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/text_view.h"

// Over a running match: who plays and who watches, for everybody, and the cards and the pause for the admin and the referees of
// a lobby. It changes nothing itself: the game server grants a wish, or doesn't.
class RefereeLayout final : public BaseController, public LobbyListener, public GameListener {
 public:
  static RefereeLayout& Create(Node& refereeLayoutContainer);

  void SetListeners() override;
  void PrepareUi() override;
  bool OnBackPress() override;
  void OnLobbyAdminChanged(const Ref<Player>& oldAdminPlayer, const Ref<Player>& newAdminPlayer) override;
  void OnLobbyPlayerRefereeStatusChanged(const Ref<Player>& refereePlayer) override;
  void OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;
  // The refresh reads the current state by itself, so the argument isn't needed.
  void OnGamePlayStateChanged(GamePlayState gamePlayState) override { RefreshPlayPauseButtons(); }
  // This hook and the next two can change who is on the pitch for a side, so they rebuild both
  // grids. While the cards panel is closed the call returns at once.
  void OnGamePlayerSettedAsSubstitute(const Ref<MatchPlayer>& matchPlayer) override { RefreshCardPlayers(); }
  void OnGamePlayerSettedAsFielded(const Ref<MatchPlayer>& matchPlayer) override { RefreshCardPlayers(); }
  void OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) override { RefreshCardPlayers(); }

 private:
  Node& GetTeamsPanel() const;
  void Toggle(Node& panel);
  void SetOpen(Node* panel);  // null closes the open one
  void FadeDim(bool isDim);
  void RefreshRoom();
  void RefreshButtonsVisibilities();
  void RefreshPlayPauseButtons();
  void RefreshCardPlayers();

  Child<Image> imgDimBackground{this, "DimBackground"};
  // The prefab holds a teams panel for each kind of mode; GetTeamsPanel picks the one that fits.
  // The spectators' nodes lie inside these panels and are hidden in ranked matches.
  Child<Node> trDuoTeamsPanel{this, "DuoTeams"}, trFFATeamsPanel{this, "FFATeams"},
      trCardsPanel{this, "CardsPanel"}, trSpectators{this, "DuoTeams/Watching"},
      trFFASpectators{this, "FFATeams/Watching"};
  // Both are seen only while a teams panel is open.
  Child<TextView> tvRoomName{this, "RoomName"}, tvZone{this, "Zone"};
  Child<View> btnPause{this, "PauseButton"}, btnResume{this, "ResumeButton"}, btnTeams{this, "TeamsButton"},
      btnCards{this, "CardsButton"}, btnInvite{this, "InviteButton"};
  Child<Image> imgTeamsButton{this, "TeamsButton/Bg"}, imgCardsButton{this, "CardsButton/Bg"};
  Child<Node> glRedCardPlayers{this, "CardsPanel/RedTeam/ScrollRect/Grid"},
      glBlueCardPlayers{this, "CardsPanel/BlueTeam/ScrollRect/Grid"};

  // Null while everything is closed. Since a single handle serves all panels, SetOpen knows which
  // one to close before another takes its place.
  Handle<Node> mOpenPanel;
};

// A player on the pitch, with the cards that they may be shown, or what is left of their penalty.
class RefereeCardPlayerListItemLayout final : public BaseController, public GameListener {
 public:
  static RefereeCardPlayerListItemLayout& Create(Node& parent, const Ref<MatchPlayer>& matchPlayer);

  void SetListeners() override;
  void PrepareUi() override;
  // The hook isn't filtered by player: each row redraws from its own mMatchPlayer, so a card for
  // somebody else changes nothing in it.
  void OnGamePlayerShownCard(const Ref<MatchPlayer>& matchPlayer, bool isRedCard) override {
    RefreshButtons();
  }
  void OnGamePlayerPenalized(const Ref<MatchPlayer>& matchPlayer) override { RefreshButtons(); }
  void OnGamePlayerPenalizationFinished(const Ref<MatchPlayer>& matchPlayer) override { RefreshButtons(); }

 private:
  void RefreshButtons();
  void UpdatePenalizedTime();
  void ShowCard(bool isRedCard);
  void FinishPenalization();

  Child<View> btnRedCard{this, "RedCardButton"}, btnYellowCard{this, "YellowCardButton"};
  // Also shows the countdown, as its text is the number of seconds left.
  Child<DefaultButton> btnFinishPenalization{this, "FinishPenalizationButton"};
  Child<TextView> tvUsername{this, "Username"};
  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};

  // Set by Create. The row keeps no copy of the card and penalty flags, but reads them here at
  // each refresh.
  Ref<MatchPlayer> mMatchPlayer;
  TapGuard mTapGuard;
};
