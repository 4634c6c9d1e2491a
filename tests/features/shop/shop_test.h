#pragma once

#include "model/start/config_records.h"
#include "tests/features/collection/collection_test.h"
#include "ui/base_activity.h"

// A screen to shop on, at a time that the test sets.
struct ShopTest : CollectionTest {
  ShopTest() {
    ModelHooks::sNow = [] { return sNow; };
    sNow = 1000;
    known.config = std::make_shared<Config>();
    activity = &BaseController::CreatePrefab("SceneRoot", nullptr)
                    ->FindChild("Activity")
                    ->AddComponent<BaseActivity>();
  }
  ~ShopTest() override { ModelHooks::sNow = mRealNow; }

  static inline int64_t sNow;
  Handle<BaseActivity> activity;

 private:
  decltype(ModelHooks::sNow) mRealNow = ModelHooks::sNow;
};
