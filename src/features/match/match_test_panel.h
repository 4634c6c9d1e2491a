#pragma once

#include "core/controller/listeners.h"
#include "ui/widgets/increase_decrease_view.h"
#include "ui/widgets/text_view.h"

class PlayerController;
struct MatchTestPanelData;
struct PlayerPowerUpdatedData;

// For developers, over a running match: forces what a referee decides, and turns what a player can do. On a game server
// it sends the same as messages, which one that allows trials obeys. `./play --switch MATCH_TEST_PANEL_ENABLED`.
class MatchTestPanel final : public BaseController,
                             public IncreaseDecreaseView::Listener,
                             public GameListener {
 public:
  static inline const Event<Ref<MatchTestPanelData>> EVENT_LOCAL_DATA_SENT;
  static inline const Event<Ref<PlayerPowerUpdatedData>> EVENT_PLAYER_POWER_UPDATED;
  static inline const Event<PlayerController*> EVENT_SELECTED_PLAYER_CHANGED;  // or null

  static void Create(Node* parent);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnUpdate() override;
  void OnGameMeJoined(const Ref<Match>& match) override;
  void OnIncreaseDecreaseSelectionChange(IncreaseDecreaseView& view, float value) override;

 private:
  static void Force(bool MatchTestPanelData::* situation);
  void SelectPlayer(PlayerController* player);
  void RefreshSelectedPlayer();

  Child<Node> trContent{this, "Content"};
  Child<IncreaseDecreaseView> idvBotLevel{this, "BotLevel"};
  Child<TextView> tvSelectedPlayer{this, "SelectedPlayer/Username"};
  Handle<PlayerController> mSelectedPlayerController;
};
