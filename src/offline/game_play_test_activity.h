#pragma once

#include "match/map_controller.h"
#include "match/pitch_screen.h"
#include "ui/base_activity.h"
#include "ui/view.h"

// What the scene's panel asks for. The class that sends them derives from this.
struct GamePlayTestEvents {
  static inline const int EVENT_RED_SANTRA_CLICKED = EventManager::GetNewEventId();
  static inline const int EVENT_BLUE_SANTRA_CLICKED = EventManager::GetNewEventId();
  static inline const int EVENT_ADD_ME_RED_CLICKED = EventManager::GetNewEventId();
  static inline const int EVENT_ADD_ME_BLUE_CLICKED = EventManager::GetNewEventId();
  static inline const int EVENT_REMOVE_ME_CLICKED = EventManager::GetNewEventId();
  static inline const int EVENT_REMOVE_SELECTED_PLAYER = EventManager::GetNewEventId();  // PlayerController*
  static inline const int EVENT_MAP_SIZE_CHANGED = EventManager::GetNewEventId();        // const MapSize*
  static inline const int EVENT_MAP_MODE_CHANGED = EventManager::GetNewEventId();        // const MapMode*
  static inline const int EVENT_GAME_MODE_CHANGED = EventManager::GetNewEventId();       // const GameMode*
};

// A pitch to try things on: no referee, no score, no clock.
class GamePlayTestActivity final : public BaseActivity,
                                   public PitchScreen,
                                   public MatchEventListener,
                                   public View::OnClickListener {
 public:
  static Handle<GamePlayTestActivity> instance;

  const MapSize* GetMapSize() const override { return mMapSize; }
  const MapMode* GetMapMode() const override { return mMapMode; }
  const GameMode* GetGameMode() const override { return mGameMode; }

  void Santra(Team team);
  void AddMe(Team team);  // once; in the team named last
  void RemoveMe();

  void OnClick(View& view) override;
  void OnMatchEvent(const MatchEvent& event) override;
  void SetListeners() override;
  void OnStart() override;
  void OnFixedUpdate() override;
  bool OnBackPress() override;
  void OnEventReceive(int e, const EventData& datas) override;

 private:
  void CreateGameObjects();
  void ChangeMap();
  void RecreateGameObjects();

  Child<View> btnBack{this, "BackButton"};
  Child<View> btnShowHide{this, "ShowHideButton"};
  Child<Node> trPanel{this, "Panel"};
  Handle<MapController> mMapController;
  const MapSize* mMapSize = MapSize::X2;
  const MapMode* mMapMode = MapMode::STREETBALL;
  const GameMode* mGameMode = GameMode::CLASSIC;
  Team mMyTeam{};          // NONE while I am not on the field
  bool mIsSantra = false;  // nobody has touched the ball since the last kick-off
};
