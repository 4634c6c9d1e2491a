#include "core/controller/base_controller.h"

namespace {

template <class L>
void Join(BaseController& controller, uint32_t hearing) {
  if (ListenerSource<L>::sCurrent && controller.Hears(hearing)) ListenerSource<L>::sCurrent->Add(controller);
}

template <class L>
void Leave(BaseController& controller) {
  if (ListenerSource<L>::sCurrent) ListenerSource<L>::sCurrent->Remove(controller);
}

ApiListenerList::Rank RankOf(ControllerKind kind) {
  if (kind == ControllerKind::APP) return ApiListenerList::APP;
  return kind == ControllerKind::MANAGER ? ApiListenerList::MANAGER : ApiListenerList::OTHER;
}

}  // namespace

// Also when its own OnDestroyed threw or forgot the base class: no list may keep what is freed.
BaseController::~BaseController() {
  if (!IsOnAwakeCalled()) return;
  LeaveRegistry();
  LeaveManagers();
}

void BaseController::OnAwake() {
  BaseUtilityController::OnAwake();
  if (ApiListenerList::sCurrent && Hears(Hearing::API) && IsApiListenerRegistrationEnabled()) {
    ApiListenerList::sCurrent->Add(*this, RankOf(GetKind()));
  }
  if (Hears(Hearing::EVENTS) && IsEventListenerRegistrationEnabled())
    EventManager::GetInstance().AddListener(*this);
  JoinManagers();
}

void BaseController::OnStart() {
  BaseUtilityController::OnStart();
  JoinManagers();
}

void BaseController::OnDestroyed() {
  BaseUtilityController::OnDestroyed();
  LeaveManagers();
}

void BaseController::JoinManagers() {
  Join<PushNotificationListener>(*this, Hearing::PUSH);
  Join<ChatSocketListener>(*this, Hearing::CHAT_SOCKET);
  Join<MediatorSocketListener>(*this, Hearing::MEDIATOR_SOCKET);
  Join<GameSocketListener>(*this, Hearing::GAME_SOCKET);
  Join<LobbyListener>(*this, Hearing::LOBBY);
  Join<PartyListener>(*this, Hearing::PARTY);
  Join<PublicRoomListener>(*this, Hearing::PUBLIC_ROOM);
  Join<GameListener>(*this, Hearing::GAME);
}

void BaseController::LeaveManagers() {
  if (ApiListenerList::sCurrent) ApiListenerList::sCurrent->Remove(*this);
  EventManager::GetInstance().RemoveListener(*this);
  Leave<PushNotificationListener>(*this);
  Leave<ChatSocketListener>(*this);
  Leave<MediatorSocketListener>(*this);
  Leave<GameSocketListener>(*this);
  Leave<LobbyListener>(*this);
  Leave<PartyListener>(*this);
  Leave<PublicRoomListener>(*this);
  Leave<GameListener>(*this);
}
