#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/event.h"
#include "model/values.h"

struct Community;
struct CreateCommunityResponse;

// Knows in which communities the player is, see known.communities, and keeps them in the chat's rooms of these.
class CommunityManager final : public BaseManager<CommunityManager> {
 public:
  static inline const Event<> EVENT_COMMUNITY_CREATED, EVENT_LEFT_FROM_COMMUNITY;

  void Hear(Ears& on) override;

 private:
  static void TakeMine(const List<Ref<Community>>& mine);
  static void TakeName(const Ref<Community>& community);
  static void Enter(const Ref<Community>& community);
  void HandleCreated(const CreateCommunityResponse& response);
  static void Leave(int communityId);
  static void SayGoodbye(int communityId);
};
