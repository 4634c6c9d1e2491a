#pragma once

#include <vector>

#include "engine/image.h"
#include "ui/base_layout.h"
#include "ui/base_list_item_layout.h"
#include "ui/view.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/text_view.h"

struct MatchHistoryItem;
struct MatchHistoryUser;

// A player who took part in a past match.
class MatchHistoryUserLayout final : public BaseLayout {
 public:
  void SetData(const Ref<MatchHistoryItem>& matchHistoryItem,
               const Ref<MatchHistoryUser>& matchHistoryUser);  // null hides it

 private:
  void Refresh();

  Child<Image> imgBg{this, "Bg"};
  Child<TextView> tvUsername{this, "Username"};
  Child<Node> trRank{this, "Rank"};
  Child<TextView> tvRank{this, "Rank/Text"};
  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};

  Ref<MatchHistoryItem> mMatchHistoryItem;
  Ref<MatchHistoryUser> mMatchHistoryUser;
};

// A past match as one of those who played sees it, with the way to see it again. A row shows four players a side.
class MatchHistoryListItemLayout final : public BaseListItemLayout {
 public:
  void SetData(int userId, const Ref<MatchHistoryItem>& matchHistoryItem, bool isReplayEnabled);

  void AssignObjects() override;
  void SetListeners() override;

 private:
  using Users = std::vector<Ref<MatchHistoryUser>>;

  void ShowResult(int userId, bool isFFA);
  void ShowTitle();
  void ShowUsers(const std::vector<MatchHistoryUserLayout*>& layouts, const Users& users);

  Child<Image> imgSign{this, "Sign"};
  Child<TextView> tvResultText{this, "Head/ResultText"}, tvTitle{this, "Head/Title"}, tvDate{this, "Date"};
  Child<Node> trScores{this, "Scores"};
  Child<TextView> tvRedScore{this, "Scores/Red/Text"}, tvBlueScore{this, "Scores/Blue/Text"};
  Child<View> btnReplay{this, "ReplayButton"};
  Child<Node> trRedTeam{this, "RedTeam"}, trBlueTeam{this, "BlueTeam"}, trFFATeam{this, "FFATeam"};

  std::vector<MatchHistoryUserLayout*> mRedTeamUserLayouts, mBlueTeamUserLayouts, mFFATeamUserLayouts;
  Ref<MatchHistoryItem> mMatchHistoryItem;
};
