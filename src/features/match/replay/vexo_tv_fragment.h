#pragma once

#include "ui/base_fragment.h"

struct GetMatchRecordRequest;
struct GetVexoTvMatchResponse;

// The watching screen: one recorded match after the other, for a shop window or a stream, with nobody there to press a
// button.
//   1. It asks for a match that it hasn't shown lately, and shows who plays.
//   2. It fetches the record and hands it to the replay, which goes by itself at its end.
//   3. Uncovered again, it begins anew. So it does when something fails.
class VexoTvFragment final : public BaseFragment {
 public:
  static constexpr float RESUME_DELAY = 5, RETRY_DELAY = 3;  // seconds until the next match is asked for
  static constexpr size_t REMEMBERED_MATCHES = 10;

  void Hear(Ears& on) override;
  void OnResume() override;
  bool IsRootFragment() const override { return true; }

 private:
  void SendGetVexoTvMatchRequest();
  void SendGetMatchRecordRequest(int matchId);
  void HandleGetVexoTvMatchResponse(const GetVexoTvMatchResponse& response);
  void Retry();

  List<int> mWatchedMatchIds = EMPTY;  // the oldest first
  Ref<GetMatchRecordRequest> mRequest;
};
