#include "features/notices/local_notification_manager.h"

#include "core/device/preference_helper.h"
#include "core/tools/date_utils.h"
#include "model/value_type.h"
#include "tests/support/game_test.h"

namespace {

TEST_F(GameTest, EachStartSchedulesTheRemindersAnew) {
  for (int start = 0; start < 2; start++) {
    Restart();
    Pass(0.1f);
    const auto lines = FromJson<List<Text>>(PreferenceHelper::GetString("LOCAL_NOTIFICATIONS"));
    ASSERT_EQ(lines.size(), 15u);  // a week of days, then eight weeks
    for (const Text& line : lines)
      EXPECT_TRUE(line.ends_with("Vexokick: The pitch is free. Time for a match?"));
    EXPECT_LT(std::string(lines[6]), std::string(lines[7]));
  }
}

}  // namespace
