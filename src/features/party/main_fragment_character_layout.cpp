/*
 * Shows a character with its name, level and readiness, either the player's own or another
 * member's of the party. With isMe set it reads the user and the inventory, redraws itself on
 * their events, and lets the experience bar run up after a match. Otherwise SetPlayer fills it,
 * and HandlePlayerUpdate merges later changes into that player and fills it again.
 */
#include "features/party/main_fragment_character_layout.h"

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "engine/shine.h"
#include "features/account/user_manager.h"
#include "features/collection/characters/character_fragment.h"
#include "features/collection/inventory_manager.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "features/match/end/match_end_manager.h"
#include "features/party/party_player_popup.h"
#include "features/profile/profile_fragment.h"
#include "features/rewards/booster_manager.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "model/shop/product_types.h"
#include "ui/base_activity.h"
#include "ui/base_fragment.h"
#include "ui/fx.h"

REGISTER(MainFragmentCharacterLayout, BaseLayout).Set("me", &MainFragmentCharacterLayout::isMe);

void MainFragmentCharacterLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(UserManager::EVENT_USER_DATA_CHANGED, [this] {
    if (IsMine()) Post({this, &MainFragmentCharacterLayout::RefreshMyInfo});
  });
  on(MainFragmentAttractorsLayout::EVENT_EXP_ANIMATION_STARTED,
     &MainFragmentCharacterLayout::PlayExperienceAnimation);
  using Things = InventoryManager;
  // Serves four events: it takes the whole character from the inventory again and needn't know
  // what has changed.
  auto showMe = [this] {
    if (IsMine()) SetCharacter(GetInventory()->GetCharacter());
  };
  on(Things::EVENT_HERO_EQUIPPED, showMe);
  on(Things::EVENT_HERO_UPGRADED, showMe);
  on(Things::EVENT_ACCESSORY_EQUIPPED, showMe);
  on(Things::EVENT_ACCESSORY_UNEQUIPPED, showMe);
  on(BoosterManager::EVENT_EXP_BOOSTER_ADDED, &MainFragmentCharacterLayout::RefreshBooster);
  on(BoosterManager::EVENT_EXP_BOOSTER_REMOVED, &MainFragmentCharacterLayout::RefreshBooster);
  on(&MainFragmentCharacterLayout::HandlePlayerUpdate);
}

// isMe tells whose layout it is, but the user's data need a login as well. Code that reads GetUser
// or GetInventory depends on this check.
bool MainFragmentCharacterLayout::IsMine() const { return isMe && IsLoggedIn(); }

void MainFragmentCharacterLayout::SetListeners() {
  BaseLayout::SetListeners();
  auto& vCharacter = characterLayout->GetNode().EnsureComponent<View>();
  auto& vInfo = vUserInfo->EnsureComponent<View>();
  // Goes by isMe alone, so the player's own layout gets its own taps even when nobody is logged in
  // yet. The player's id is read at the tap.
  if (isMe) {
    vCharacter.SetOnClickAction([this] { StartFragment<CharacterFragment>(); });
    return vInfo.SetOnClickAction([this] { ProfileFragment::Show(*GetActivity(), GetMyPlayerId()); });
  }
  vCharacter.SetOnClickAction({this, &MainFragmentCharacterLayout::OpenMenu});
  vInfo.SetOnClickAction({this, &MainFragmentCharacterLayout::OpenMenu});
}

void MainFragmentCharacterLayout::OpenMenu() {
  // Only the party's admin gets the popup; for others the tap leads straight to the profile.
  if (!IsMeAdmin()) return ProfileFragment::Show(*GetActivity(), mPlayer);
  PartyPlayerPopup::Show(mPlayer, *vUserInfo, GetFragment()->GetNode());
}

void MainFragmentCharacterLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  StartIdleAnimation();
  RefreshBooster();
  if (!IsMine()) return;
  // The inventory may still be null after a login. SetCharacter then shows no hero, on the podium
  // of a common one.
  SetCharacter(GetInventory() ? GetInventory()->GetCharacter() : nullptr);
  RefreshMyInfo();
}

void MainFragmentCharacterLayout::SetPlayer(const Ref<Player>& player) {
  mPlayer = player;
  SetCharacter(player->GetCharacter());
  ShowNameAndLevel(player->username, player->level);
  SetReady(player->isReady);
}

void MainFragmentCharacterLayout::SetReady(bool isReady) { trReady->SetActive(isReady); }

// The gloves follow the head a little later.
void MainFragmentCharacterLayout::StartIdleAnimation() {
  characterLayout->SetIdleAnimationEnable(true);
  for (const char* name : {"GloveLeft", "GloveRight"}) {
    // A layout without gloves is left as it is.
    if (Node* glove = FindOptional<Node>(name))
      Fx::Bob(*glove, -16, 2.5f).Ease(Ease::IN_OUT_QUAD).Delay(0.2f);
  }
}

void MainFragmentCharacterLayout::SetCharacter(const Ref<Character>& character) {
  if (character) {
    characterLayout->SetCharacter(*character, false);
  } else {
    characterLayout->SetHero(nullptr, 1, false, true);
  }
  // The podium and the boots wear the colour of the hero's rarity.
  for (const char* colour : {"Blue", "Purp", "Red", "Yellow"}) {
    // All four go off before one goes on, since the last character's colour may still be lit: from
    // rare to legendary, "Purp" goes off and "Yellow" on.
    if (Node* effects = FindOptional<Node>(std::string("Fx/") + colour)) effects->SetActive(false);
  }
  // No character counts as common, and whatever isn't rare, exclusive or legendary gets "Blue".
  RarityType rarity = character ? character->rarityType : RarityType::COMMON;
  const char* colour = rarity == RarityType::RARE        ? "Purp"
                       : rarity == RarityType::EXCLUSIVE ? "Red"
                       : rarity == RarityType::LEGENDARY ? "Yellow"
                                                         : "Blue";
  if (Node* effects = FindOptional<Node>(std::string("Fx/") + colour)) effects->SetActive(true);
}

void MainFragmentCharacterLayout::ShowNameAndLevel(const std::string& username, int level) {
  // Escaped, so that signs of markup in a player's name are shown as text and don't format the
  // label.
  tvUsername->SetText(EscapeMarkup(username));
  tvLevel->SetText(std::to_string(level));
}

void MainFragmentCharacterLayout::RefreshMyInfo() {
  if (mExperienceAnimation.IsRunning()) return;  // it ends with what there is
  const User& user = *GetUser();
  // Zero or less means that no level follows. The bar is then shown full with a word on it, as
  // there is no size to measure against.
  const bool isHighest = user.nextLevelExperience <= 0;
  ShowNameAndLevel(user.username, user.level);
  pbExp->SetTextVisible(isHighest);
  if (!isHighest) {
    pbExp->SetValues(float(user.currentLevelExperience), float(user.nextLevelExperience));
  } else {
    pbExp->SetPercentage(100);
    pbExp->SetText(GetString(StringKey::GLOBAL_MAX));
  }
}

// The bar fills with what the match has brought, over the edge of a level too. The user is still as before the match;
// what came late, after a tap, is shown already.
void MainFragmentCharacterLayout::PlayExperienceAnimation() {
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetWaitingRewards();
  if (!IsMine() || !match || match->rewardExperience <= 0) return;
  const User& user = *GetUser();
  // With 1250 in total, 50 of them in this level and a level size of 200, the level runs from 1200
  // to 1400. If the match leads to 1450 and the next level takes 300, the bar shows 100 of 200 at
  // 1300, 0 of 300 at 1400, and ends at 50 of 300.
  const int levelStart = user.totalExperience - user.currentLevelExperience;
  const int levelSize = user.nextLevelExperience, levelEnd = levelStart + levelSize;
  if (levelSize <= 0) return;  // there is no higher level
  auto show = [=, this, isLevelUp = false](float value) mutable {
    const int experience = int(value);
    if (experience < levelEnd) return pbExp->SetValues(float(experience - levelStart), float(levelSize));
    // At the highest level this is 0 and the bar stays where it was, until RefreshMyInfo shows it
    // full.
    if (match->nextLevelExperience > 0)
      pbExp->SetValues(float(experience - levelEnd), float(match->nextLevelExperience));
    // The flag lives in the mutable lambda from one step to the next. Every step past levelEnd
    // comes by here, but the level-up plays once.
    if (!std::exchange(isLevelUp, true)) PlayLevelUp(match->newLevel);
  };
  mExperienceAnimation =
      Tween::Number(*this, float(user.totalExperience), float(match->totalExperience), 1, show)
          .OnComplete([this] {
            // Emptied first, because RefreshMyInfo returns at once while this animation counts as
            // running.
            mExperienceAnimation = {};
            // While the rewards still wait, the user holds the numbers from before the match, and
            // a refresh would throw the bar back. The change of the user's data refreshes it
            // later.
            if (!MatchEndManager::GetInstance()->GetWaitingRewards()) RefreshMyInfo();
          });
}

void MainFragmentCharacterLayout::PlayLevelUp(int newLevel) {
  Node& icon = Find<Node>("Level/Icon");
  // The number changes when the icon has shrunk to nothing, so the new level appears as the icon
  // grows again.
  Tween::Scale(icon, 0, 0.2f).Ease(Ease::IN_BACK).OnComplete([this, &icon, newLevel] {
    tvLevel->SetText(std::to_string(newLevel));
    Tween::Scale(icon, 1, 0.2f).Ease(Ease::OUT_BACK);
    if (auto* shine = icon.GetComponent<Shine>()) shine->PlayOnce();
  });
}

void MainFragmentCharacterLayout::RefreshBooster() {
  // Checked because a layout may do without this node.
  if (trBooster)
    trBooster->SetActive(BoosterManager::GetInstance()->IsBoosterExists(ItemType::BOOSTER_EXP_2X));
}

// A friend has changed clothes.
void MainFragmentCharacterLayout::HandlePlayerUpdate(const PlayerSocketDataUpdated& update) {
  // mPlayer is null until SetPlayer has been called, and updates for other players arrive here
  // too.
  if (!mPlayer || update.playerId != mPlayer->id) return;
  // Merges into the record that SetPlayer was given, so whoever shares it sees the new items as
  // well. SetPlayer then draws everything again from it.
  mPlayer->MergeItems(update);
  SetPlayer(mPlayer);
}
