#include "common/from_chars.h"

#include <gtest/gtest.h>

#include <string_view>

namespace {

TEST(FromChars, ReadsWhatANumberIs) {
  const struct {
    std::string_view text;
    double value;   // 7 is what it was before
    size_t length;  // of what was read
    std::errc fault = {};
  } CASES[] = {
      {"0.25", 0.25, 4},
      {"-1e3,5", -1000, 4},
      {"2-1", 2, 1},
      {"0-1", 0, 1},
      {"3e", 3, 1},
      {"0x10", 0, 1},
      {"12 ", 12, 2},
      {"-0.0e-9", 0, 7},
      {"", 7, 0, std::errc::invalid_argument},
      {"+1", 7, 0, std::errc::invalid_argument},
      {" 1", 7, 0, std::errc::invalid_argument},
      {"-", 7, 0, std::errc::invalid_argument},
      {"1e999", 7, 5, std::errc::result_out_of_range},
      {"-1e-999", 7, 7, std::errc::result_out_of_range},
  };
  for (const auto& [text, expected, length, fault] : CASES) {
    double wide = 7;
    float narrow = 7;
    const char* const end = text.data() + text.size();
    for (const auto& [stop, error] :
         {FromChars(text.data(), end, wide), FromChars(text.data(), end, narrow)}) {
      EXPECT_EQ(error, fault) << text;
      EXPECT_EQ(stop - text.data(), length) << text;
    }
    EXPECT_EQ(wide, expected) << text;
    EXPECT_EQ(narrow, float(expected)) << text;
  }
}

}  // namespace
