#pragma once

#include <vector>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "ui/tap_guard.h"

class ApiRequest;
class ApiResponse;
struct Inventory;

// Answers "did it go through?" for all that is paid and earned.
//
// The servers book a BookedRequest, and then its answer may get lost. The player, told to try again, would pay twice. So
//   1. nobody hears of the failure yet: the game says that it is checking, and leaves the pages that show what was;
//   2. the player and all that they own are fetched. While that fails there is nothing to tap but another try;
//   3. what has come is shown like any reward, and then the request's listeners hear that it had no answer. What they
//   may offer again was not booked.
//
// What is fetched while something is being booked may be of before or after it, and is fetched again.
class BookingManager final : public BaseManager<BookingManager>, public LifecycleListener {
 public:
  // ---- On the road of each request (app/base_app.h)
  // False for a second tap on the same thing.
  bool MaySend(const Ref<ApiRequest>& request);
  // True when the listeners are to hear of this answer later, or of another one.
  bool KeepBack(const Ref<ApiResponse>& response, bool isSuccess);

  void Hear(Ears& on) override;
  void OnAControllerAwake(BaseController& baseController) override;

 private:
  void Check();
  void FetchOwned();
  void Ask(const Ref<ApiRequest>& request);  // and say that it is being checked
  void Finish(const Ref<Inventory>& owned);
  void TellFailures();

  TapGuard mTapGuard;
  Ref<ApiRequest> mLastBooked;
  int64_t mBookingCount = 0;  // rises when something is sent to be booked, and when that has ended
  std::vector<Ref<ApiRequest>> mOutdated;  // will be sent again when nothing is being booked
  std::vector<Ref<ApiResponse>> mLost;     // the failures that nobody has heard of yet
  Ref<ApiRequest> mCheck;                  // the request that is asked for them; null when there is none
};
