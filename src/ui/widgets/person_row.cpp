/*
 * Fills a row of a list with a person: name, club, flag, league, character and a dot that tells
 * who is online. ShowUser sets all of these from the account, and hides or replaces what it lacks.
 * ShowNote then may put other words in the place of the club.
 */
#include "ui/widgets/person_row.h"

#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/friends/types.h"
#include "model/leagues/records.h"
#include "model/shop/product_types.h"
#include "ui/shown_username.h"
#include "ui/widgets/club_label.h"
#include "ui/widgets/flag_icon.h"
#include "ui/widgets/league_icon.h"

REGISTER(OnlineBadgeLayout, BaseLayout);
REGISTER(PersonRow, BaseListItemLayout).Needs<View>();

// ---- The dot

void OnlineBadgeLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  InvokeRepeatingAction(3, {this, &OnlineBadgeLayout::Pulse}, true);
}

void OnlineBadgeLayout::SetUser(const User& user) {
  constexpr Color ONLINE_COLOR = Color::Rgb(0x80E000), IN_ROOM_COLOR = Color::Rgb(0xFFE500);
  // An account of which nothing is said isn't there either.
  const bool isThere = user.onlineStatus > UserOnlineStatus::OFFLINE;
  GetNode().SetActive(isThere);
  // Each status above OFFLINE other than ONLINE gets the yellow of a room.
  const Color color = user.onlineStatus == UserOnlineStatus::ONLINE ? ONLINE_COLOR : IN_ROOM_COLOR;
  lc2->SetColor(color);
  lc1->SetColor(color);
  // The outer ring stays unseen until Pulse gives it an alpha.
  lc1->SetAlpha(0);
}

void OnlineBadgeLayout::Pulse() {
  constexpr float SECONDS = 2;
  // The ring grows to twice its size while it fades from about 0.78 to nothing. That takes 2 of
  // the 3 seconds between pulses, so it rests unseen for one.
  Tween::Scale(lc1->GetNode(), 2, SECONDS).From(1.f);
  Tween::Alpha(*lc1, 0, SECONDS).From(200 / 255.f);
}

// ---- The row

void PersonRow::ShowUser(const User& user) {
  imgRow->SetSpriteName(user.IsMe() ? "row_mine" : "row");
  tvUsername->SetText(GetShownUsername(user.id, user.username));
  tvUsername->SetColor(user.IsMe() ? "#FFE14A" : "#FFFFFF");
  ShowClub(*tvClub, user.GetClubName());
  ShowFlag(*imgFlag, user.GetFlagName());
  ShowLeague(*imgLeague, user.GetLeague());
  onlineBadgeLayout->SetUser(user);
  if (tvTrophy) tvTrophy->SetText(ToStringFormatted(user.rankedTrophy));

  // Both an account without an inventory and an inventory without a character end as null here,
  // which hides the character and picks the background of COMMON.
  const Ref<Character> character = user.inventory ? user.inventory->GetCharacter() : nullptr;
  characterLayout->GetNode().SetActive(character != nullptr);
  if (character) characterLayout->SetCharacter(*character, false);
  imgRarityBg->SetSpriteName(std::string("list_item_character_bg_") +
                             GetRarityColorName(character ? character->rarityType : RarityType::COMMON));
}

void PersonRow::ShowNote(const std::string& note, std::string_view color) {
  // Writes into the label that ShowClub fills, so it has to be called after ShowUser, which would
  // overwrite the note.
  tvClub->SetVisible(!note.empty());
  tvClub->SetText(note);
  tvClub->SetColor(color);
  constexpr float MIDDLE = 12, ABOVE_NOTE = 37;
  // The name moves up to 37 to make room for a note, and sits at 12 without one. ShowUser doesn't
  // set this height, so a reused row keeps it until the next ShowNote.
  SetAnchoredPositionY(*tvUsername, note.empty() ? MIDDLE : ABOVE_NOTE);
}
