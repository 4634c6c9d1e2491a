#pragma once

#include <functional>
#include <string>

// How the stand-ins for a phone's services hear of the world outside: whoever writes the file inbox/NAME beside the
// game's preferences is heard a moment later, or when the game starts. The file disappears.
class PhoneInbox {
 public:
  static void Watch(const std::string& name, std::function<void(const std::string& text)> take);
};
