#include "ui/groups/group_member_popup.h"

#include "common/markup_text.h"
#include "core/tools/string_key.h"
#include "model/known.h"
#include "ui/alert_dialog.h"

REGISTER(GroupMemberPopup, MenuPopup);

void GroupMemberPopup::SetListeners() {
  MenuPopup::SetListeners();
  Offer(*btnProfile, {this, &GroupMemberPopup::ShowProfile});
  Offer(*btnSetAsOwner, [this] { SetRank(GroupRank::OWNER); });
  Offer(*btnRemoveOwner, [this] { SetRank(GroupRank::MEMBER); });
  Offer(*btnSetAsAdmin, [this] { SetRank(GroupRank::ADMIN); });
  Offer(*btnRemoveAdmin, [this] { SetRank(GroupRank::MEMBER); });
  Offer(*btnKick, {this, &GroupMemberPopup::AskToKick});
}

void GroupMemberPopup::ShowChoices() {
  const bool amOwner = mMember.myRank == GroupRank::OWNER;
  btnSetAsOwner->SetVisible(amOwner && mMember.rank != GroupRank::OWNER);
  btnRemoveOwner->SetVisible(amOwner && mMember.rank == GroupRank::OWNER);
  btnSetAsAdmin->SetVisible(amOwner && mMember.rank == GroupRank::MEMBER);
  btnRemoveAdmin->SetVisible(amOwner && mMember.rank == GroupRank::ADMIN);
  btnKick->SetVisible(mMember.id != GetMyPlayerId());
}

void GroupMemberPopup::AskToKick() {
  AlertDialog::Show(GetString(mKickKey), GetString(mKickMessageKey, EscapeMarkup(mMember.username)))
      .SetPositiveButton(GetString(mKickKey), GetKickAction())
      .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_CANCEL));
}
