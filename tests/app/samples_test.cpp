#include <gtest/gtest.h>

#include "app/app.h"
#include "app/runner.h"
#include "core/device/project_settings.h"
#include "engine/log.h"
#include "engine/loop.h"
#include "features/samples/sample_world.h"
#include "ui/alert_dialog.h"
#include "ui/sample.h"

namespace {

bool IsUnderAlert() {
  return BaseController::sAllControllers.AnyFromNewest(
      [](BaseUtilityController& controller) { return dynamic_cast<AlertDialog*>(&controller); });
}

// Every screen as `./play --template` shows it, for two seconds. New samples are in it by themselves.
TEST(SamplesTest, EachOneOpensWithoutComplaint) {
  ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = true;
  std::string troubles;
  const int listener = Log::AddListener([&](LogType type, const std::string& text) {
    if (type != LogType::INFO) troubles += text + "\n";
  });
  for (const std::string& name : Sample::GetNames()) {
    SCOPED_TRACE(name);
    App::Launch(true);
    SignInSamplePlayer();
    EXPECT_NO_THROW(Runner::OpenTemplate(name));
    const bool isOfAlert = IsUnderAlert();
    for (int frame = 0; frame < 120; frame++) Runner::Step();
    EXPECT_EQ(IsUnderAlert(), isOfAlert);
    Loop::Shutdown();
    EXPECT_EQ(std::exchange(troubles, ""), "");
  }
  Log::RemoveListener(listener);
  ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = false;
}

}  // namespace
