#include <algorithm>

#include "core/tools/number_extension.h"
#include "core/tools/string_extension.h"
#include "core/tools/string_key.h"
#include "features/passes/trophy_road_manager.h"
#include "features/profile/profile_fragment.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/types.h"
#include "model/shop/product_types.h"
#include "ui/shown_username.h"
#include "ui/widgets/club_label.h"
#include "ui/widgets/flag_icon.h"

void ProfileFragment::RefreshLayout() {
  trContent->SetActive(true);
  btnOptions->SetVisible(!IsMine());
  RefreshUserInfo();
  RefreshHero();
  RefreshLeague();
  RefreshTrophyRoad();
  RefreshRanking();
  RefreshStats();
  RefreshClub();
  RefreshStreamingBadges();
}

void ProfileFragment::RefreshUserInfo() {
  tvUsername->SetText(GetShownUsername(mUser->id, mUser->username));
  tvID->SetText("#" + mUser->tag);
  tvLevel->SetText(std::to_string(mUser->level));
  ShowFlag(*imgFlag, mUser->GetFlagName());
}

void ProfileFragment::RefreshHero() {
  const Ref<Character> character = mBotPlayer         ? mBotPlayer->GetCharacter()
                                   : mUser->inventory ? mUser->inventory->GetCharacter()
                                                      : nullptr;
  trHero->SetActive(character != nullptr);
  if (!character) return;
  bg->Show(character->rarityType, false);
  podium->Show(character->rarityType, false);
  clProfile->SetCharacter(*character, false);
  tvHeroLevel->SetText("L" + std::to_string(character->GetLevel()));
  tvStrength->SetText(std::to_string(character->GetStrength()));
  tvAgility->SetText(std::to_string(character->GetAgility()));
  tvFlair->SetText(std::to_string(character->GetFlair()));
}

void ProfileFragment::RefreshLeague() {
  const Ref<League> league = mUser->GetLeague();
  const bool isLeague = IsLeague(league);
  tvRankedTrophy->SetText(ToStringFormatted(mUser->rankedTrophy));
  tvLeague->SetText((isLeague ? *league->GetLeagueType() : *LeagueType::NO_LEAGUE).GetName());
  tvLeague->SetColor(isLeague ? league->GetNameColor() : "#FFFFFF");
  for (Image* image : {imgLeague.Get(), imgSubLeagueIcon.Get(), imgLeagueGlow.Get()})
    image->GetNode().SetActive(isLeague);
  trNoLeague->SetActive(!isLeague);
  static constexpr const char* GROUNDS[] = {"bronze", "grey", "yellow", "blue", "purp"};  // along the ladder
  const int place = isLeague ? league->GetMainLeagueType()->mainLeagueIndex : -1;
  imgLeagueBg->SetSpriteName(std::string("profile_dialog_panel_bg_") + (isLeague ? GROUNDS[place] : "black"));
  if (!isLeague) return;
  imgLeague->SetSpriteName(league->GetIconName(false));
  imgSubLeagueIcon->SetSpriteName(league->GetLeagueType()->subLeagueIcon);
  Color color;
  Color::FromHex(league->GetNameColor(), color);
  imgLeagueGlow->SetColor({color.r, color.g, color.b, imgLeagueGlow->GetColor().a});
}

void ProfileFragment::RefreshTrophyRoad() {
  const Ref<TrophyRoadBadge> badge =
      TrophyRoadManager::GetInstance()->GetTrophyRoadBadgeByTrophy(mUser->maxTrophyRoadTrophy);
  const TrophyBadgeType& type = badge ? *badge->GetBadgeType() : *TrophyBadgeType::NONE;
  tvTrophyRoadTrophy->SetText(ToStringFormatted(mUser->maxTrophyRoadTrophy));
  tvTrophyRoadBadgeName->SetText(type.GetName());
  tvTrophyRoadBadgeSubIndex->SetText(type.GetTier());
  imgTrophyRoadBadgeIcon->SetSprite(
      GetSpriteFromAtlas(type.subIndex > 0 ? type.icon : "trophy_badge_none", AtlasType::TROPHY_BADGE));
}

void ProfileFragment::RefreshRanking() {
  const Ref<Country> country = mUser->GetCountry();
  trLocalRanking->SetActive(country != nullptr);
  if (country) tvLocalRankingTitle->SetText(ToUpperLocalized(country->name));
  tvGlobalRankingTitle->SetText(ToUpperLocalized(GetString(StringKey::PROFILE_DIALOG_GLOBAL)));
  ShowFlag(*imgLocalFlag, mUser->GetFlagName());
  auto show = [this](TextView& view, bool isLocal) {
    const int rank = mUser->leaderboard ? mUser->leaderboard->GetRank(isLocal) : 0;
    view.SetText(rank < 1 ? "-" : ToStringFormatted(rank));
  };
  show(*tvLocalRankingValue, true);
  show(*tvGlobalRankingValue, false);
}

void ProfileFragment::RefreshStats() {
  const UserStatistics statistic = mUser->userStatistic ? *mUser->userStatistic : UserStatistics();
  tvTotalMatch->SetText(ToStringFormatted(statistic.totalMatch));
  tvWinRate->SetText(ToStringFormatted(statistic.winRate));
  tvMaxWinStreak->SetText(ToStringFormatted(statistic.maxWinStreak));
  tvGoal->SetText(ToStringFormatted(statistic.totalGoal));
  tvAssist->SetText(ToStringFormatted(statistic.totalAssist));
}

void ProfileFragment::RefreshClub() {
  const Ref<Club> club = mBotPlayer ? nullptr : mUser->GetClub();
  ShowClub(*tvClub, club ? club->name : "");
  vClub->SetEnable(club != nullptr);
  ivClubArrow->SetActive(club != nullptr);
  imgDefaultClubBadge->SetActive(!club);
  clubBadgeLayout->GetNode().SetActive(club != nullptr);
  if (club) clubBadgeLayout->SetData(club->GetClubBadge());
}

// The badges that the user holds come first, in the user's order.
void ProfileFragment::RefreshStreamingBadges() {
  const auto& held = mUser->userStreamerBadges;
  auto findPlace = [&](const Ref<StreamingBadge>& badge) {
    return std::ranges::find_if(held,
                                [&](const auto& one) { return one->badge && one->badge->id == badge->id; });
  };
  std::ranges::stable_sort(mStreamingBadges, {}, findPlace);
  const bool isStreamer = !mStreamingBadges.empty() && mUser->IsUserStreamerBadgeFound();
  goStreaming->SetActive(isStreamer);
  goActivityStreamerBg->SetActive(isStreamer);
  Tween::Kill(*trStreamingShine);
  if (!isStreamer) return;
  Tween::Rotation(*trStreamingShine, 360, 3).From(0.f).Ease(Ease::LINEAR).Loops(Tween::ENDLESS);
  size_t index = 0;
  for (Node* node : trStreamingList->GetChildren()) {
    const Ref<StreamingBadge> badge = index < mStreamingBadges.size() ? mStreamingBadges[index++] : nullptr;
    node->SetActive(badge && badge->isActive);
    if (!badge || !badge->isActive) continue;
    const auto place = findPlace(badge);
    node->GetComponent<StreamingItemLayout>()->SetData(badge, place == held.end() ? nullptr : *place);
  }
}
