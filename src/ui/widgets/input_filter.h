#pragma once

#include <memory>
#include <string>
#include <string_view>

// Takes out of a typed text what a field doesn't want, character by character as the player sees them:
//   1. emoji, unless they are allowed
//   2. symbols, and what no font can show
//   3. what doesn't match the pattern, if there is one
class InputFilter {
 public:
  bool isEmojiEnabled = false;

  const std::string& GetPattern() const { return mPattern; }
  void SetPattern(const std::string& regex);  // throws LayoutError when it is none; empty: all match
  std::string Apply(std::string_view text) const;

 private:
  bool IsKept(std::string_view character) const;

  std::string mPattern;
  std::shared_ptr<const void> mRegex;
};
