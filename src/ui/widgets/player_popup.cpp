#include "ui/widgets/player_popup.h"

#include "common/markup_text.h"
#include "core/tools/string_key.h"
#include "model/account/user_records.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

REGISTER(PlayerPopup, MenuPopup);

void PlayerPopup::OfferToKick(View& button, const char* kickKey, const char* cancelKey,
                              std::function<void(int id)> kick) {
  Offer(button, [=, this] {
    AlertDialog::Show(
        GetActivity(), GetString(StringKey::LOBBY_FRAGMENT_KICK_DIALOG_TITLE),
        GetString(StringKey::LOBBY_FRAGMENT_KICK_DIALOG_MESSAGE, EscapeMarkup(mPlayer->username)))
        .SetPositiveButton(GetString(kickKey), [kick, id = mPlayer->id] { kick(id); })
        .SetNegativeButton(GetString(cancelKey));
  });
}

void PlayerPopup::HideIfAbout(const Player& player) {
  if (player == *mPlayer) popupView->Hide();
}
