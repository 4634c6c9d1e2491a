#pragma once

#include "engine/image.h"
#include "engine/particles.h"
#include "engine/rectangle.h"
#include "ui/base_dialog.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/player_card_list.h"

enum class ItemType : int;
struct MatchRecordData;
enum class RoomType : int;

// How the match has ended, over the pitch and then over the main screen. The player leaves it with the continue
// button, which is there when the main screen has started behind it and the opening is over; a new match closes it
// too.
class MatchEndDialog final : public BaseDialog {
 public:
  MatchEndDialog();

  static inline const Event<Ref<RankedMatchEndData>> EVENT_CLOSING;  // null without a ranked match
  static inline const Event<Ref<RankedMatchEndData>> EVENT_CLOSED;
  static constexpr float RECORD_DURATION =
      5;  // seconds, for which a match that is shown again has its result up
  static Handle<MatchEndDialog> instance;

  static void Show(const Ref<ScoresData>& scoresData, const Ref<RankedMatchEndData>& rankedMatchEndData);
  static void Show(const Ref<ScoresData>& scoresData, const Ref<LobbyMatchEndData>& lobbyMatchEndData);
  // Of a match that has been shown again. It goes by itself.
  static void Show(const Ref<MatchRecordData>& matchRecordData);
  void Close();

  // What the headline says. Empty for who only watches while everybody plays for themselves.
  struct Result {
    std::string text;
    const char* color;
  };
  static Result GetResult(const ScoresData& scoresData, const Player* me);

  void OnAwake() override;
  void OnHide() override;
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  bool OnBackPress() override { return true; }
  void OnAControllerStart(BaseController& baseController) override;

 private:
  template <class EndData>
  static MatchEndDialog& Show(const Ref<ScoresData>& scoresData, const EndData& endData, RoomType roomType);
  template <class EndData>
  static MatchEndDialog& Open(const Ref<ScoresData>& scoresData, const EndData& endData);
  void RefreshResult();
  void RefreshMe();
  void RefreshPlayers();
  void RefreshZone();
  float GetScreenHeight() const;  // in canvas units
  void StartOpenAnimation();
  void FinishOpening();
  void ShowContinueButtonIfNeeded();

  // ---- The rewards of a ranked match (match_end_rewards.cpp)
  struct RewardTile {
    int RankedMatchEndData::* amount;  // null: a pack
    ItemType booster;                  // that doubles it
    Child<Node> tile;
    Child<TextView> text;
    OptionalChild<Node> boost;  // the booster's stamp
    bool isBoosted = false;
  };
  void PrepareRewards();
  int GetAmount(const RewardTile& reward) const;
  void ShowReward(int index);
  void ShowBoost(RewardTile& reward);
  void ShowWatchAdButtonIfNeeded();
  void ShowBoostAd();
  void HandleBoost(const RankedMatchEndData& now, const RankedMatchEndData& before);
  static void PlayAttractorAnimation(TextView& textView, int oldValue, int newValue, bool isTrophy);

  Child<Image> imgBg{this, "Bg"};
  Child<Node> trRedTeam{this, "RedTeam"}, trBlueTeam{this, "BlueTeam"}, trFFATeam{this, "FFATeam"};
  Child<Rectangle> rtRedPanel{this, "RedTeam/Panel"}, rtBluePanel{this, "BlueTeam/Panel"};
  Child<PlayerCardList> redPlayers{this, "RedTeam/Panel/ScrollRect/Content"};
  Child<PlayerCardList> bluePlayers{this, "BlueTeam/Panel/ScrollRect/Content"};
  Child<PlayerCardList> ffaPlayers{this, "FFATeam/Grid"};
  Child<Node> trScoreBoard{this, "ScoreBoard"}, trScores{this, "ScoreBoard/Scores"};
  Child<TextView> tvRedScore{this, "ScoreBoard/Scores/Red/Text"};
  Child<TextView> tvBlueScore{this, "ScoreBoard/Scores/Blue/Text"};
  Child<TextView> tvResult{this, "ScoreBoard/Result"};
  Child<Node> trMe{this, "Me"}, trTrophy{this, "Me/Trophy"};
  Child<CharacterLayout> characterLayout{this, "Me/Figure/CharacterLayout"};
  Child<Particles> psConfettiFxRed{this, "ConfettiFx/Red"}, psConfettiFxBlue{this, "ConfettiFx/Blue"};
  Child<TextView> tvServer{this, "Server"};
  Child<DefaultButton> btnContinue{this, "ContinueButton"}, btnWatchAdButton{this, "WatchAdButton"};
  Child<Node> trRewards{this, "Rewards"}, trQuickChat{this, "QuickChatLayout"};
  RewardTile mRewards[6];  // in the order in which they come up

  RoomType mRoomType{};
  Ref<ScoresData> mScoresData;
  Ref<RankedMatchEndData> mRankedMatchEndData;
  Ref<Player> mMyPlayer;  // null for who only watched
  std::vector<Ref<Player>> mRedPlayers, mBluePlayers, mFFAPlayers;
  bool mIsFFA = false, mIsClosing = false;
  bool mIsMainScreenStarted = false, mIsOpenAnimationFinished = false;
  bool mIsWatchAdButtonEnabled = false;  // there is something to raise
};
