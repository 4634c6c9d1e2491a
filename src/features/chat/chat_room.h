#pragma once

#include <span>
#include <string>

struct ChatSocketDataType;
enum class ChatType : int;

// A kind of chat room, and how the server is spoken to about it. The player is in one room of each kind at most, but in one
// for each community: `id` is the community's, and 0 for all others.
struct ChatRoom {
  ChatType type;
  const char* titleKey;                // of its tab; null: the room has a name of its own
  const ChatSocketDataType* received;  // a line that somebody has said there
  void (*join)(int id);
  const ChatSocketDataType* leave;  // null: it ends with the membership
  void (*say)(int id, const std::string& text);
  bool isOpen;         // strangers meet there: nobody may say too much at once
  bool hasTeams;       // a line may be for the own team only
  bool isTypingShown;  // the others see that I write

  static const ChatRoom& Of(ChatType type);
};
