#include <gtest/gtest.h>

#include <algorithm>
#include <random>

#include "model/hooks.h"
#include "model/match/requests.h"
#include "tests/model/record_samples.h"

namespace {

// Damages a text as a hostile or broken peer might: bytes changed, cut out, doubled or put where others were.
class Mutator {
 public:
  std::string Mutate(std::string text) {
    for (int i = 1 + Below(3); i > 0; i--) {
      size_t at = Below(text.size() + 1), size = std::min<size_t>(Below(12), text.size() - at);
      std::string piece = text.substr(Below(text.size() + 1), Below(24));
      switch (Below(5)) {
        case 0:
          for (size_t j = at; j < at + size; j++) text[j] = char(mRandom());
          break;
        case 1:
          text.erase(at, size);
          break;
        case 2:
          text.replace(at, size, piece);
          break;
        case 3:
          text.replace(at, size, SPECIAL[Below(std::size(SPECIAL))]);
          break;
        case 4:
          text.resize(at);
      }
    }
    return text;
  }

 private:
  size_t Below(size_t limit) { return mRandom() % limit; }

  static constexpr std::string_view SPECIAL[] = {
      "null", "[",     "{",           "]",
      "}",    "\"",    "\\ud83d",     ",",
      "-1",   "1e400", "99999999999", "\xFF\xFF\xFF\xFF",
      "[]",   "{}",    "true",        std::string_view("\0\0\0\0", 4)};
  std::mt19937 mRandom{20};
};

// What a reader accepts must come out of the writer as a text that means the same again.
TEST(ReaderMutationTest, DamagedInputIsRefusedOrReadSoundly) {
  auto logError = ModelHooks::sLogError;
  ModelHooks::sLogError = [](const std::string&) {};
  Mutator mutator;
  int accepted = 0, refused = 0;
  for (const RecordType* type : AllRecordTypes()) {
    Ref<Record> sample = MakeSample(*type);
    std::string json = ToJson(*sample);
    for (int i = 0; i < 60; i++) {
      std::string mutated = mutator.Mutate(json);
      Ref<Record> record = FromJson(mutated, *type);
      (record ? accepted : refused)++;
      if (!record) continue;
      // With its nulls: without them a null would come back as the field's default.
      std::string written = ToJson(*record, true);
      Ref<Record> again = FromJson(written, *type);
      ASSERT_TRUE(again) << type->name << mutated;
      ASSERT_EQ(ToJson(*again, true), written) << type->name << mutated;
    }
  }
  for (auto* type : GameSocketDataType::ALL) {
    if (type->isJson) continue;
    std::string bytes = ToBytes(*MakeSample(*type->classType));
    for (int i = 0; i < 500; i++) {
      std::string mutated = mutator.Mutate(bytes);
      Ref<Record> record = FromBytes(mutated, *type->classType);
      (record ? accepted : refused)++;
      if (!record) continue;
      std::string written = ToBytes(*record);
      Ref<Record> again = FromBytes(written, *type->classType);
      ASSERT_TRUE(again) << type->name;
      ASSERT_EQ(ToBytes(*again), written) << type->name;
    }
  }
  ModelHooks::sLogError = logError;
  EXPECT_GT(accepted, 1000);
  EXPECT_GT(refused, 1000);
}

TEST(ReaderMutationTest, ANullIsCopiedAsTheFieldsDefault) {
  auto request = FromJson<AddVexoAnalyticsEventRequest>(R"({"events":null})");
  EXPECT_TRUE(request->events.IsNull());
  EXPECT_FALSE(Clone(*request)->events.IsNull());
}

}  // namespace
