#include "ui/widgets/rank_row.h"

#include "common/markup_text.h"
#include "core/tools/string_key.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/shop/product_types.h"
#include "ui/shown_username.h"
#include "ui/widgets/flag_icon.h"
#include "ui/widgets/league_icon.h"

REGISTER(RankRow, BaseListItemLayout).Needs<View>();

namespace {

struct RankLook {
  const char* text;
  const char* row;
};

RankLook FindLook(int rank) {
  static constexpr RankLook FIRST[] = {{"#FFCF00", "yellow"}, {"#96B8D0", "grey"}, {"#D28985", "bronze"}};
  return rank >= 1 && rank <= 3 ? FIRST[rank - 1] : RankLook{"#FFFFFF", "blue"};
}

}  // namespace

bool RankRow::IsMine() const { return mUser && mUser->IsMe(); }

void RankRow::SetListeners() {
  BaseListItemLayout::SetListeners();
  vThis->SetOnClickAction([this] {
    if (mUser) SendEvent(EVENT_USER_CLICKED, mUser->id);
  });
}

void RankRow::SetPlace(const Ref<User>& user, int rank, const std::string& value, bool isPinned) {
  mUser = user;
  mRank = rank;
  mValue = value;
  mIsPinned = isPinned;
  Post([this] { Refresh(); });
}

void RankRow::Refresh() {
  trMyBg->SetActive(mIsPinned);
  tvValue->SetText(mValue);
  ShowRank();
  if (mUser) ShowUser(*mUser);
}

void RankRow::ShowRank() {
  const RankLook look = FindLook(mRank);
  tvRank->SetVisible(mRank != -1);
  tvRank->SetText(std::to_string(mRank) + ".");
  tvRank->SetColor(look.text);
  const std::string color = IsMine() ? "green" : look.row;
  imgListItemBg->SetSpriteName("list_item_bg_" + color);
  for (Image* divider : {imgValueDivider.Get(), imgLeagueDivider.Get(), imgRewardDivider.Get()}) {
    if (divider) divider->SetSpriteName("list_item_divider_" + color);
  }
}

void RankRow::ShowName(const std::string& name, const std::string& flagName) {
  tvUsername->SetText(name);
  tvUsername->SetColor(IsMine() ? "#FFE14A" : "#FFFFFF");
  ShowFlag(*imgFlag, flagName);
}

void RankRow::ShowUser(const User& user) {
  ShowName(GetShownUsername(user.id, user.username), user.GetFlagName());
  if (tvClub) {
    const Ref<Club> club = user.GetClub();
    tvClub->SetText(club ? EscapeAllButColors(club->name) : GetString(StringKey::GLOBAL_NO_CLUB));
    tvClub->SetColor(club ? "#FFFFFF" : "#FFFFFF88");
  }
  if (imgLeague) ShowLeague(*imgLeague, user.GetLeague());
  if (characterLayout) {
    const Ref<Character> character = user.GetCharacter();
    characterLayout->SetCharacter(*character, false);
    imgCharacterRarityBg->SetSpriteName(std::string("list_item_character_bg_") +
                                        GetRarityColorName(character->rarityType));
  }
}
