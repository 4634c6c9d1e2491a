/*
 * Turns the command line into an Options object, or throws invalid_argument with a message fit to
 * be shown. Arguments are read from left to right, and one that needs a value takes the next. A
 * repeated option overwrites the earlier value, but taps and switches add up.
 */
#include "app/options.h"

#include <cstdio>
#include <stdexcept>

#include "core/device/project_settings.h"

namespace {

// Never returns, which is why ReadDevice can end with it.
[[noreturn]] void Misfit(const std::string& option, const std::string& value, const char* wanted) {
  throw std::invalid_argument(option + " takes " + wanted + ", not \"" + value + "\"");
}

// Reads numbers in a fixed form; false when something else is there too.
template <class... T>
bool Scan(const std::string& text, const char* form, T*... values) {
  // The form must end in %n, which stores how far the reading came and isn't counted as a value.
  // "1280x720" gives two values and length 8, its full size; "1280x720p" also stops at 8, but has
  // 9 characters and fails.
  int length = 0;
  return std::sscanf(text.c_str(), form, values..., &length) == int(sizeof...(values)) &&
         length == int(text.size());
}

Device ReadDevice(const std::string& option, const std::string& name) {
  if (name == "desktop") return Device::DESKTOP;
  if (name == "android") return Device::ANDROID;
  if (name == "ios") return Device::IOS;
  Misfit(option, name, "desktop, android or ios");
}

}  // namespace

Options Options::Read(const std::vector<std::string>& arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); i++) {
    const std::string& option = arguments[i];
    // Moves i on, so that the loop doesn't take the value for an option. The name in option was
    // bound before that and stays right for messages.
    auto value = [&]() -> const std::string& {
      if (i + 1 == arguments.size()) throw std::invalid_argument(option + " needs a value");
      return arguments[++i];
    };
    if (option == "--shot") {
      options.shot = value();
    } else if (option == "--scene") {
      options.scene = value();
    } else if (option == "--template") {
      options.screen = value();
    } else if (option == "--device") {
      options.device = ReadDevice(option, value());
    } else if (option == "--seconds") {
      const std::string& text = value();
      // Written as a negation so that NaN, which %f can read, is refused along with negative
      // numbers.
      if (!Scan(text, "%f%n", &options.seconds) || !(options.seconds >= 0))
        Misfit(option, text, "a number of seconds");
    } else if (option == "--size") {
      const std::string& text = value();
      bool isSize = Scan(text, "%dx%d%n", &options.width, &options.height);
      if (!isSize || options.width < 1 || options.height < 1) Misfit(option, text, "a size such as 1280x720");
    } else if (option == "--tap") {
      const std::string& text = value();
      // Added before it is read, which does no harm: a misfit throws and the whole object is
      // dropped.
      Tap& tap = options.taps.emplace_back();
      if (!Scan(text, "%f,%f@%f%n", &tap.place.x, &tap.place.y, &tap.time))
        Misfit(option, text, "a place and time such as 640,360@1.5");
    } else if (option == "--microphone") {
      options.microphone = value();
    } else if (option == "--speaker") {
      options.speaker = value();
    } else if (option == "--switch") {
      options.switches.push_back(&ProjectSettings::GetSwitch(value()));
    } else {
      throw std::invalid_argument("there is no option " + option + "; ./play --help lists them");
    }
  }
  return options;
}
