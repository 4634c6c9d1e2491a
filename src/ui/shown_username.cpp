/*
 * Replaces the signed-in user's own name by a general text until they have changed it; other names
 * get their markup escaped.
 */
#include "ui/shown_username.h"

#include "common/markup_text.h"
#include "core/tools/string_key.h"
#include "core/tools/texts.h"
#include "model/account/user_records.h"
#include "model/known.h"

std::string GetShownUsername(int playerId, const Text& username) {
  const User* user = GetUser();
  const bool isNameless = user && user->id == playerId && !user->IsUsernameChanged();
  return isNameless ? GetString(StringKey::GAME_ACTIVITY_PLAYER_USERNAME_YOU) : EscapeMarkup(username);
}
