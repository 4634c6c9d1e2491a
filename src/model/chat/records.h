#pragma once

#include <optional>

#include "model/record.h"

struct Player;
struct UserStreamerBadge;
enum class ChatItemType : int;
enum class Team : int;

// A line of a chat room, or a notice that the client puts between the lines.
struct ChatMessage : Record {
  static constexpr char DEFAULT_USERNAME_COLOR[] = "#4ADDF7", DEVELOPER_USERNAME_COLOR[] = "#FF4949",
                        SYSTEM_USERNAME_COLOR[] = "#10FE00", MESSAGE_LINK_COLOR[] = "#64F9F5";

  RECORD(ChatMessage)
  FIELD(Text, id)
  FIELD_AS("p", Ref<Player>, player)  // the sender, if there is one
  FIELD_AS("t", Text, text)           // "{|}RED{|}text" is for one team only
  FIELD_AS("d", int64_t, dateTime)    // Unix seconds
  FIELD_AS("is", bool, isSystemMessage)
  FIELD(ChatItemType, type)
  float viewHeight = 0;  // of its row on this screen; 0 until measured

  // The text of a line for that team, and of one for everybody, whatever has been typed.
  static std::string MakeTeamText(Team team, const std::string& text);
  static std::string MakeOpenText(const std::string& text);
  std::optional<Team> GetTeam() const;  // none for a line to everybody
  bool IsForMe() const;

  std::string GetFlagName() const;
  List<Ref<UserStreamerBadge>> GetUserStreamerBadges() const;

  // With markup: who has written it, and what others may read of it.
  std::string GetUsernameText() const;
  std::string GetMessageText() const;
  std::string GetQuickChatText() const;  // both; empty when nobody has written it

  static std::string GetUsernameText(const Player& player);
};
