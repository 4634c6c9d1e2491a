/*
 * Declares the panel's events, views and state. The events are static, so a listener needs no
 * pointer to the panel, and other code can send them in its place, as LetBotsPlay does. The state
 * is the selected player and a pair, the manual flag and the movement type, which change together
 * in SetMovement so that buttons and listeners agree.
 */
#pragma once

#include <map>

#include "bots/bot_movement_type.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/increase_decrease_view.h"
#include "ui/widgets/selection_view.h"

class PlayerController;
struct GameMode;
struct MapMode;
struct MapSize;
struct PlayerPower;
struct PlayerPowerUpdatedData;

// What developers turn while they try the pitch. The scene, the bots and the players hear of it by events.
// Under manual control all bots do what was chosen last, at first nothing; else they decide by themselves.
class GamePlayTestPanel final : public BaseController,
                                public SelectionView::OnSelectionChangeListener,
                                public IncreaseDecreaseView::Listener {
 public:
  // SetMovement sends this first and the type right after it, at each call, even if neither has
  // changed.
  static inline const Event<bool> EVENT_MANUEL_MOVEMENT_ENABLE_CHANGE;
  // Carries the remembered type even when manual control has just been switched off, so a listener
  // needs the flag as well.
  static inline const Event<const BotMovementType*> EVENT_MOVEMENT_TYPE_SELECTED;
  static inline const Event<> EVENT_RED_SANTRA_CLICKED;
  static inline const Event<> EVENT_BLUE_SANTRA_CLICKED;
  static inline const Event<> EVENT_ADD_ME_RED_CLICKED;
  static inline const Event<> EVENT_ADD_ME_BLUE_CLICKED;
  static inline const Event<> EVENT_REMOVE_ME_CLICKED;
  // From the panel neither the level nor a stepper's value is 0, since AddBot holds such a click
  // back.
  static inline const Event<Ref<PlayerPower>, int> EVENT_ADD_RED_BOT_CLICKED;  // and its level
  static inline const Event<> EVENT_REMOVE_RED_BOT_CLICKED;
  static inline const Event<Ref<PlayerPower>, int> EVENT_ADD_BLUE_BOT_CLICKED;
  static inline const Event<> EVENT_REMOVE_BLUE_BOT_CLICKED;
  static inline const Event<PlayerController*> EVENT_REMOVE_SELECTED_PLAYER;
  static inline const Event<const MapSize*> EVENT_MAP_SIZE_CHANGED;
  static inline const Event<const MapMode*> EVENT_MAP_MODE_CHANGED;
  static inline const Event<const GameMode*> EVENT_GAME_MODE_CHANGED;
  static inline const Event<Ref<PlayerPowerUpdatedData>> EVENT_PLAYER_POWER_UPDATED;
  // Sent at each SelectPlayer call, also when the same player is chosen again.
  static inline const Event<PlayerController*> EVENT_SELECTED_PLAYER_CHANGED;  // or null
  // Set in AssignObjects, so it can't be used before that.
  static Handle<GamePlayTestPanel> instance;

  bool IsManuelMovementEnabled() const { return mIsManuelMovementEnabled; }
  // Flips the mode and keeps the type: if the bots were on STOP, one press lets them decide and
  // the next brings STOP back.
  void OnAutoButtonClick() { SetMovement(!mIsManuelMovementEnabled, mSelectedMovementType); }

  void Hear(Ears& on) override;
  void OnSelectionChange(SelectionView& view, int index) override;
  void OnIncreaseDecreaseSelectionChange(IncreaseDecreaseView& view, float value) override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnDestroyed() override;

 private:
  void CreateButton(const BotMovementType* movementType);
  void RefreshSelectedButton();
  void RefreshSelectedPlayer();
  void SelectPlayer(PlayerController* player);
  // Goes through SelectPlayer so that listeners get the null and the player's views are hidden.
  void UnselectPlayer() { SelectPlayer(nullptr); }

  void SetMovement(bool isManuel, const BotMovementType* movementType);
  // Choosing a movement also ends auto play.
  void OnMovementTypeButtonClick(const BotMovementType* movementType) { SetMovement(true, movementType); }
  void Stop();
  void AddBot(const Event<Ref<PlayerPower>, int>& event);
  Ref<PlayerPower> PreparePlayerPower() const;  // null while one of its values is 0

  // RemoveMe is also the pattern that CreateButton copies for each movement.
  Child<DefaultButton> btnAutoPlay{this, "AutoPlay"}, btnStop{this, "Stop"}, btnRemoveMe{this, "RemoveMe"};
  Child<DefaultButton> btnAddBotRed{this, "AddBotRed"}, btnAddBotBlue{this, "AddBotBlue"};
  Child<DefaultButton> btnRemoveSelectedPlayer{this, "RemoveSelectedPlayer"};
  Child<SelectionView> svMapSize{this, "MapSize"}, svMapMode{this, "MapMode"}, svGameMode{this, "GameMode"};
  Child<IncreaseDecreaseView> idvTimeScale{this, "TimeScale"}, idvCameraZoom{this, "CameraZoom"};
  // Shows and sets the level of the selected bot, and gives the level of the next one added.
  Child<IncreaseDecreaseView> idvBotLevel{this, "BotLevel"};
  Child<Node> trButtonsListContent{this, "BotMovements"};
  Child<View> vSelectedPlayer{this, "SelectedPlayer"};
  Child<TextView> tvSelectedPlayerUsername{this, "SelectedPlayer/Username"};

  // The buttons belong to their nodes, and the map only points to them. STOP has no entry.
  std::map<const BotMovementType*, DefaultButton*> mAllButtonsMap;
  const BotMovementType* mSelectedMovementType = BotMovementType::STOP;
  // Empty while nobody is selected, so check it before use.
  Handle<PlayerController> mSelectedPlayerController;
  bool mIsManuelMovementEnabled = true;
};
