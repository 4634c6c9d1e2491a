#pragma once

#include "model/record.h"

struct Player;
enum class ChatItemType : int;

// A line of a chat room, or a notice that the client puts between the lines.
struct ChatMessage : Record {
  RECORD(ChatMessage)
  FIELD(Text, id)
  FIELD_AS("p", Ref<Player>, player)  // the sender, if there is one
  FIELD_AS("t", Text, text)           // "{|}RED{|}text" is for one team only
  FIELD_AS("d", int64_t, dateTime)    // Unix seconds
  FIELD_AS("is", bool, isSystemMessage)
  FIELD(ChatItemType, type)
  FIELD(float, viewHeight)  // of its row; 0 until measured
};
