#pragma once

#include "core/controller/listeners.h"
#include "engine/image.h"
#include "ui/base_dialog.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/text_view.h"

struct ScoresData;

// The goals of a match in a public room, over the pitch until the next one starts.
class AutoMatchScoreTableDialog final : public BaseDialog,
                                        public GameListener,
                                        public PublicRoomListener,
                                        public MediatorSocketListener {
 public:
  static void Show(const Ref<ScoresData>& scoresData);
  void Close();

  void SetListeners() override;
  void PrepareUi() override;
  bool OnBackPress() override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;
  void OnPublicRoomMeLeft() override { Close(); }
  void OnPublicRoomClosed() override { Close(); }
  void OnMediatorSocketDisconnect(bool isManuelDisconnect) override { Close(); }

 private:
  void CreateScoreItems();

  Child<Node> rtContent{this, "Content"}, trListContent{this, "List/Content"};
  Child<TextView> tvScoreless{this, "Scoreless"};
  Ref<ScoresData> mScoresData;
  bool mIsClosing = false;
};

// One goal: who, by whose pass, and when.
class ScoreListItemLayout final : public BaseController {
 public:
  static ScoreListItemLayout& Create(Node& parent, const Ref<Score>& score, bool isFFA, bool isMyPlayer);

 private:
  void Refresh();

  Child<TextView> tvScorePlayer{this, "ScorePlayer"}, tvAssistPlayer{this, "AssistPlayer"},
      tvTime{this, "Time"};
  Child<AddressableImageView> ivBg{this, "Bg"};
  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};
  Ref<Score> mScore;
};
