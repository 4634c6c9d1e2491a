#include "model/chat/records.h"

#include <charconv>

#include "common/markup_text.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/record_table.h"

RECORD_TABLE(ChatMessage)

namespace {

const std::string_view TEAM_MARK = "{|}";

// Where the name of the team ends that the line is for; 0 for a line to everybody.
size_t FindTeamEnd(const std::string& text) {
  if (!text.starts_with(TEAM_MARK)) return 0;
  const size_t end = text.find(TEAM_MARK, TEAM_MARK.size());
  return end == std::string::npos ? 0 : end;
}

// By its name or its number.
Team ReadTeam(std::string_view text) {
  int number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error == std::errc() && end == text.data() + text.size()) return Team(number);
  return GetByName<Team>(text).value_or(Team::NONE);
}

}  // namespace

// ---- Lines for a team

std::string ChatMessage::MakeTeamText(Team team, const std::string& text) {
  return std::string(TEAM_MARK).append(GetName(team)).append(TEAM_MARK).append(text);
}

std::string ChatMessage::MakeOpenText(const std::string& text) {
  const char* const WORD_JOINER = "\u2060";  // never seen, but no mark has one
  return text.starts_with(TEAM_MARK) ? "{" + std::string(WORD_JOINER) + text.substr(1) : text;
}

std::optional<Team> ChatMessage::GetTeam() const {
  const size_t end = FindTeamEnd(text);
  if (!end) return std::nullopt;
  return ReadTeam(std::string_view(text).substr(TEAM_MARK.size(), end - TEAM_MARK.size()));
}

bool ChatMessage::IsForMe() const {
  const std::optional<Team> team = GetTeam();
  return !team || team == GetMyTeamInChat();
}

// ---- How it is read

std::string ChatMessage::GetFlagName() const { return player ? player->GetFlagName() : ""; }

List<Ref<UserStreamerBadge>> ChatMessage::GetUserStreamerBadges() const {
  return player ? player->userStreamerBadges : List<Ref<UserStreamerBadge>>();
}

std::string ChatMessage::GetUsernameText(const Player& player) {
  return Colorize(EscapeMarkup(player.username),
                  player.IsDeveloper() ? DEVELOPER_USERNAME_COLOR : DEFAULT_USERNAME_COLOR);
}

std::string ChatMessage::GetUsernameText() const {
  if (isSystemMessage) return Colorize("[Vexokick]", SYSTEM_USERNAME_COLOR);
  return player ? GetUsernameText(*player) : "";
}

std::string ChatMessage::GetMessageText() const {
  if (player && player->isMuted && !isSystemMessage) return "***Muted***";
  const size_t teamEnd = FindTeamEnd(text);
  return EscapeAllButColors(std::string_view(text).substr(teamEnd ? teamEnd + TEAM_MARK.size() : 0));
}

// The marks keep the name on the left, whatever way it is read itself.
std::string ChatMessage::GetQuickChatText() const {
  const char* const LEFT_TO_RIGHT = "\u200E";
  const std::string username = GetUsernameText();
  return username.empty() ? "" : LEFT_TO_RIGHT + username + LEFT_TO_RIGHT + ": " + GetMessageText();
}
