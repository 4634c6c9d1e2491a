#include "features/main_screen/main_fragment_attractors_layout.h"

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/end/match_end_manager.h"
#include "model/rooms/match_messages.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"

REGISTER(MainFragmentAttractorsLayout, BaseLayout);

namespace {

constexpr float FLIGHT_SECONDS = 1.3f;  // of the first ones
constexpr float STEP_SECONDS = 0.5f;

// A pack that only a later catalogue knows flies as any pack.
void ShowPackOf(const PackSlot& slot, Particles& particles) {
  const ProductType* type = slot.GetProductType();
  if (type && type->IsPack()) particles.SetSpriteName("attractor_" + std::string(type->packType->spriteName));
}

}  // namespace

MainFragmentAttractorsLayout::MainFragmentAttractorsLayout()
    : mAttractors{
          {&RankedMatchEndData::rewardTrophy,
           EVENT_TROPHY_ANIMATION_STARTED,
           "Standing/Trophy/Icon",
           {this, "Trophy"}},
          {&RankedMatchEndData::rewardExperience,
           EVENT_EXP_ANIMATION_STARTED,
           "Me/Level/Icon",
           {this, "Exp"}},
          {&RankedMatchEndData::rewardVexoPass,
           EVENT_PASS_TOKEN_ANIMATION_STARTED,
           "Safe/Pass/Icon",
           {this, "PassToken"}},
          {&RankedMatchEndData::rewardCoin,
           EVENT_COIN_ANIMATION_STARTED,
           "Counters/Coin/Icon",
           {this, "Coin"}},
          {&RankedMatchEndData::rewardGem, EVENT_GEM_ANIMATION_STARTED, "Counters/Gem/Icon", {this, "Gem"}},
          {&RankedMatchEndData::rewardGemBankValue,
           EVENT_GEM_BANK_ANIMATION_STARTED,
           "GemBank/Vault",
           {this, "GemBank"}},
          {nullptr, EVENT_PACK_ANIMATION_STARTED, "Slots/TrashFx", {this, "CardPack"}}} {}

void MainFragmentAttractorsLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(MatchEndDialog::EVENT_CLOSING, [this](const Ref<RankedMatchEndData>& match) {
    if (match) SetBusy(true);
  });
  on(MatchEndDialog::EVENT_CLOSED, [this](const Ref<RankedMatchEndData>& match) {
    if (match) Start(match);
  });
  on(MatchEndManager::EVENT_REWARDS_FINISHED, [this] { SetBusy(false); });
}

void MainFragmentAttractorsLayout::SetListeners() {
  BaseLayout::SetListeners();
  vScreenDisabler = FindInParent<View>("ScreenDisabler");
  tvPlayButton = FindInParent<TextView>("PlayButton/Text");
  vScreenDisabler->SetOnClickAction({this, &MainFragmentAttractorsLayout::Skip});
  vScreenDisabler->SetFastClickEnable(true);
  for (Attractor& attractor : mAttractors) {
    if (!attractor.particles) continue;
    auto started = [this, &attractor] {
      AudioManager::Play(AudioType::CARD_COUNTER);
      InvokeDelayedAction(FLIGHT_SECONDS, [&attractor] {
        AudioManager::Play(attractor.reward ? AudioType::COIN_COUNTER : AudioType::CLAIM);
        SendEvent(attractor.arrived);
      });
    };
    attractor.particles->SetFlight({FindInParent<Node>(attractor.target), started, {}});
  }
}

void MainFragmentAttractorsLayout::SetBusy(bool isBusy) {
  vScreenDisabler->SetVisible(isBusy);
  if (!isBusy) tvPlayButton->SetVisible(true);
}

void MainFragmentAttractorsLayout::Start(const Ref<RankedMatchEndData>& match) {
  const float PATIENCE = 5;  // seconds, whatever still flies
  SetBusy(true);
  mRankedMatchEndData = match;
  mCurrentStep = STEP_INIT;
  tvPlayButton->SetVisible(false);
  PlayAnimation();
  InvokeDelayedAction(PATIENCE, [this] { SetBusy(false); });
}

bool MainFragmentAttractorsLayout::IsWon(const Attractor& attractor) const {
  const RankedMatchEndData& match = *mRankedMatchEndData;
  return attractor.reward ? match.*attractor.reward > 0 : match.packetSlot != nullptr;
}

void MainFragmentAttractorsLayout::PlayAnimation() {
  while (mCurrentStep++ < STEP_CARD_PACK) {
    const Attractor& attractor = mAttractors[mCurrentStep - 1];
    if (!attractor.particles || !IsWon(attractor)) continue;
    if (!attractor.reward) ShowPackOf(*mRankedMatchEndData->packetSlot, *attractor.particles);
    attractor.particles->Play();
    return InvokeDelayedAction(STEP_SECONDS, {this, &MainFragmentAttractorsLayout::PlayAnimation}, true);
  }
  InvokeDelayedAction(1, {this, &MainFragmentAttractorsLayout::Finish}, true);
}

void MainFragmentAttractorsLayout::Finish() {
  mCurrentStep = STEP_NONE;
  SendEvent(EVENT_ALL_ANIMATIONS_FINISHED);
}

void MainFragmentAttractorsLayout::Skip() {
  if (!mRankedMatchEndData) return SetBusy(false);
  if (mCurrentStep == STEP_NONE || mCurrentStep >= STEP_CARD_PACK) return;
  CancelDelayedAction({this, &MainFragmentAttractorsLayout::PlayAnimation});
  PlayAnimation();
}
