#include "api/http_utils.h"

#include <gtest/gtest.h>

namespace {

using Values = std::map<std::string, std::string>;

TEST(HttpUtilsTest, ReadsTheQueryOfAnAddress) {
  EXPECT_EQ(HttpUtils::ParseQueryString("vexokick://join?room=a%20b+c&pass=&old&x=1=2#end"),
            (Values{{"room", "a b c"}, {"pass", ""}, {"x", "1=2"}}));
  EXPECT_EQ(HttpUtils::ParseQueryString("https://a.example/?a=1&a=2&b=3"), (Values{{"a", "1"}}));
  EXPECT_EQ(HttpUtils::ParseQueryString("https://a.example/?a=%4&b=%zz"),
            (Values{{"a", "%4"}, {"b", "%zz"}}));
  EXPECT_EQ(HttpUtils::ParseQueryString("https://a.example"), Values());
  EXPECT_EQ(HttpUtils::ParseQueryString("nonsense?a=1"), Values());
}

}  // namespace
