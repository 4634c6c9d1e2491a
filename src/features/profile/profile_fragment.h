/*
 * Declares the profile page, its nodes and the data it waits for. A static Show chooses between
 * page and dialog, and SetData says whose profile it is before the page starts. Handlers then
 * store what arrives in mUser and mStreamingBadges, and the Refresh methods draw from there.
 * RefreshLayout follows a new user, while smaller ones can run alone when just their part has
 * changed.
 */
#pragma once

#include "features/profile/streaming_item_layout.h"
#include "ui/base_fragment.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/club_badge_layout.h"
#include "ui/widgets/rarity_tint.h"
#include "ui/widgets/text_view.h"

class BaseActivity;
struct GetAllStreamingBadgesResponse;
struct GetLastMatchRequest;
struct GetLastMatchResponse;
struct GetProfileRequest;
struct GetProfileResponse;
struct League;
struct Player;
struct User;
enum class UserFriendshipStatus : int;

// The page of one player: their hero, what they have reached and won, their club, and their last match. What
// isn't known of them is left out. A bot's is made up here, see GetBotProfile.
class ProfileFragment final : public BaseFragment {
 public:
  // During a match and over its end in a dialog. Nothing when it is the newest profile already.
  static void Show(BaseActivity& activity, int userId, const Ref<Player>& botPlayer = nullptr);
  static void Show(BaseActivity& activity, const Ref<Player>& player);  // who may be a bot
  // Lets Show find out whether the newest profile is already that of the same user.
  int GetUserId() const { return mUserId; }
  // Must be called before SetListeners and PrepareUi run. A null botPlayer means that the profile
  // is fetched from the server.
  void SetData(int userId, const Ref<Player>& botPlayer, bool isMatchReplayEnabled);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;

 private:
  bool IsMine() const;
  // Decides on both the edit icon and the tap on the header.
  bool CanChangeName() const;
  // Takes the request along with the answer, since the user id in it tells whether the answer is
  // for this page.
  void HandleProfile(const GetProfileRequest& request, const GetProfileResponse& response);
  void HandleLastMatch(const GetLastMatchRequest& request, const GetLastMatchResponse& response);
  // Needs mUser, so it must not be reached before the profile has come.
  void OpenClub();
  void HandleFriendship(int userId, UserFriendshipStatus status);
  // Takes over changes to my own name, level and country while my profile is open.
  void RefreshMine();

  // ---- What it shows (profile_sections.cpp)
  void RefreshLayout();
  // Also runs alone, after RefreshMine.
  void RefreshUserInfo();
  void RefreshHero();
  void RefreshLeague();
  void RefreshTrophyRoad();
  void RefreshRanking();
  void RefreshStats();
  void RefreshClub();
  // Also runs alone, when the badges come after the profile.
  void RefreshStreamingBadges();

  Child<Node> trContent{this, "Content"};
  Child<TextView> tvUsername{this, "Header/Username"}, tvID{this, "ID/Text"},
      tvLevel{this, "Header/Level/Text"};
  Child<Node> ivUsernameEditIcon{this, "Header/EditIcon"};
  Child<Image> imgFlag{this, "Header/Flag"};
  // The options button is hidden until there is a user, and both popups are placed by it.
  Child<View> vUsername{this, "Header"}, vID{this, "ID"}, btnOptions{this, "OptionsButton"};

  Child<Node> trHero{this, "Hero"};
  Child<RarityTint> bg{this, "Bg"}, podium{this, "Hero/Figure/Fx"};
  Child<CharacterLayout> clProfile{this, "Hero/Figure/CharacterLayout"};
  Child<TextView> tvHeroLevel{this, "Hero/Power/Level/Text"}, tvStrength{this, "Hero/Power/Strength/Text"},
      tvAgility{this, "Hero/Power/Agility/Text"}, tvFlair{this, "Hero/Power/Flair/Text"};

  Child<Image> imgLeagueBg{this, "League"}, imgLeagueGlow{this, "League/Glow"},
      imgLeague{this, "League/Icon"}, imgSubLeagueIcon{this, "League/Name/SubLeague"};
  Child<TextView> tvLeague{this, "League/Name/Text"}, tvRankedTrophy{this, "League/Trophy/Text"};
  Child<Image> imgTrophyRoadBadgeIcon{this, "TrophyRoad/Icon"};
  Child<TextView> tvTrophyRoadBadgeName{this, "TrophyRoad/Name"},
      tvTrophyRoadTrophy{this, "TrophyRoad/Trophy/Text"},
      tvTrophyRoadBadgeSubIndex{this, "TrophyRoad/Icon/Tier"};

  Child<Node> trNoLeague{this, "League/None"}, trLocalRanking{this, "Ranking/Local"};
  Child<Image> imgLocalFlag{this, "Ranking/Local/Value/Picture"};
  Child<TextView> tvLocalRankingTitle{this, "Ranking/Local/Title"},
      tvLocalRankingValue{this, "Ranking/Local/Value/Text"},
      tvGlobalRankingTitle{this, "Ranking/Global/Title"},
      tvGlobalRankingValue{this, "Ranking/Global/Value/Text"};
  Child<TextView> tvTotalMatch{this, "Stats/Matches/Value"}, tvWinRate{this, "Stats/WinRate/Value"},
      tvMaxWinStreak{this, "Stats/Streak/Value"}, tvGoal{this, "Stats/Goals/Value"},
      tvAssist{this, "Stats/Assists/Value"};

  Child<View> vClub{this, "Club"};
  Child<TextView> tvClub{this, "Club/Text"};
  Child<ClubBadgeLayout> clubBadgeLayout{this, "Club/ClubBadgeLayout"};
  Child<Node> imgDefaultClubBadge{this, "Club/NoBadge"}, ivClubArrow{this, "Club/Arrow"};

  Child<Node> goStreaming{this, "Streaming"}, goActivityStreamerBg{this, "StreamerBg"};
  Child<Node> trStreamingList{this, "Streaming/List"}, trStreamingShine{this, "Streaming/Shine"};

  // Must carry a MatchHistoryListItemLayout with RedTeam and BlueTeam below it, as the cards there
  // are resized.
  Child<Node> trLastMatch{this, "LastMatch"};
  // Hidden for a bot, which has no history to ask for.
  Child<View> btnMatchHistory{this, "MatchHistoryButton"};

  int mUserId = 0;
  Ref<Player> mBotPlayer;  // null for everybody else
  Ref<User> mUser;         // null until it has come
  // May be filled before mUser is.
  List<Ref<StreamingBadge>> mStreamingBadges;
  // False inside ProfileDialog, because a replay would leave the match.
  bool mIsMatchReplayEnabled = true;
};
