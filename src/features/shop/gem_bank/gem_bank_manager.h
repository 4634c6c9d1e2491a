#pragma once

#include "core/controller/base_manager.h"
#include "model/values.h"

struct UserGemBank;

// The vault that matches fill with gems. Full, it is the player's for its price, and a new one begins. When its end date
// passes, the gems are gone.
class GemBankManager final : public BaseManager<GemBankManager> {
 public:
  static inline const Event<> EVENT_GEM_BANK_CHANGED;
  static inline const Event<std::string> EVENT_GEM_BANK_REWARDED_AD_WATCHED;  // the level's key
  static inline const Event<> EVENT_GEM_BANK_EXPIRED;

  void Claim();

  void Hear(Ears& on) override;
  void OnApplicationForeground() override;

 private:
  static void Fetch();
  void Take(const Ref<UserGemBank>& bank);
  void CheckExpiration();
};
