#pragma once

#include <functional>

#include "model/events/records.h"
#include "net/servers.h"
#include "ui/base_layout.h"
#include "ui/widgets/default_button.h"

// A page of the GameEventDialog: what to do in an event, how far the player is, and what it brings. Each kind of event has a
// class of its own; here is what they share, of which a template has what it needs.
//
//   1. The page gets its event while it is hidden, and asks for the details when it is there.
//   2. Until they come, and when they don't, only its ground is seen.
//   3. When the event ends before the player's eyes, they are asked for once more.
class GameEventBaseContentLayout : public BaseLayout {
 public:
  virtual bool SetGameEvent(const Ref<GameEvent>& gameEvent);  // false when it can't be shown

  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;

 protected:
  static constexpr int TAB_EVENT = 0, TAB_LEADERBOARD = 1;  // of the pages that have tabs

  virtual void SendDetailsRequest() = 0;
  virtual void RefreshRemainingTime();  // each second
  virtual bool IsAnythingClaimable() const { return false; }
  void ClearMarkIfEmpty();  // that something can be fetched
  void ShowContent(const GameEventDefinition& event);

  // Answers reach every page.
  template <class Request>
  bool IsMine(const Request& request) const {
    return mGameEvent && request.eventId == mGameEvent->eventId;
  }
  template <class Request>
  void Send(Progress progress, const std::function<void(Request&)>& fill = {}) const {
    auto request = std::make_shared<Request>();
    request->eventId = mGameEvent->eventId;
    if (fill) fill(*request);
    SendApiRequest(request, progress);
  }

  Child<Node> trContent{this, "Content"};

  Ref<GameEvent> mGameEvent;

 private:
  void Play();

  OptionalChild<TextView> tvName{this, "Name"}, tvTitle{this, "Title"}, tvDescription{this, "Description"};
  OptionalChild<Node> trRemainingTime{this, "RemainingTime"}, trEventEnded{this, "EventEnded"};
  OptionalChild<TextView> tvRemainingTime{this, "RemainingTime/Text"};
  OptionalChild<DefaultButton> btnPlayNow{this, "PlayNowButton"};

  bool mIsEndSeen = false;
};
