#include "model/json_logic.h"

#include <gtest/gtest.h>

#include "model/shop/bundle_records.h"

namespace {

constexpr const char* DATA = R"({"level": 5, "country": "fr", "coin": 300, "none": null, "empty": "",
    "days": [1, 3, 5], "items": [{"id": 7, "level": 2}, {"id": 9, "level": 0}]})";

// Rule and result. The reference implementation says the same to each of them.
const struct {
  const char *rule, *result;
} CASES[] = {
    {R"({">=": [{"var": "level"}, 5]})", "true"},
    {R"({">": [{"var": "level"}, 5]})", "false"},
    {R"({"<": [1, {"var": "level"}, 5]})", "false"},
    {R"({"<=": [1, {"var": "level"}, 5]})", "true"},
    {R"({"<": ["10", "9"]})", "true"},
    {R"({"<": ["10", 9]})", "false"},
    {R"({"<": ["many", 9]})", "false"},
    {R"({"==": [1, "1"]})", "true"},
    {R"({"===": [1, "1"]})", "false"},
    {R"({"===": [1, 1.0]})", "true"},
    {R"({"==": [0, ""]})", "true"},
    {R"({"==": [null, 0]})", "false"},
    {R"({"==": [[1], 1]})", "true"},
    {R"({"!=": [true, 1]})", "false"},
    {R"({"!==": ["a", "b"]})", "true"},
    {R"({"!": [[]]})", "true"},
    {R"({"!!": ["0"]})", "true"},
    {R"({"!": {"var": "level"}})", "false"},
    {R"({"and": [{"var": "level"}, {"var": "empty"}, {"nonsense": 1}]})", R"("")"},
    {R"({"or": [0, {"var": "country"}, {"nonsense": 1}]})", R"("fr")"},
    {R"({"if": [false, {"nonsense": 1}, true, "b", "c"]})", R"("b")"},
    {R"({"?:": [0, "a", "c"]})", R"("c")"},
    {R"({"if": [false, "a"]})", "null"},
    {R"({"var": "items.1.id"})", "9"},
    {R"({"var": "items.2.id"})", "null"},
    {R"({"var": ["none.of.these", 26]})", "26"},
    {R"({"var": "none"})", "null"},
    {R"({"missing": ["level", "city", "none", "empty"]})", R"(["city","none","empty"])"},
    {R"({"missing_some": [1, ["level", "city"]]})", "[]"},
    {R"({"missing_some": [2, ["level", "city"]]})", R"(["city"])"},
    {R"({"in": [{"var": "country"}, ["de", "fr"]]})", "true"},
    {R"({"in": ["3", {"var": "days"}]})", "false"},
    {R"({"in": ["ring", "Springfield"]})", "true"},
    {R"({"in": ["a", null]})", "false"},
    {R"({"cat": ["level ", {"var": "level"}, null, [1, null, 2.5], true]})", R"("level 51,,2.5true")"},
    {R"({"substr": ["jsonlogic", -5]})", R"("logic")"},
    {R"({"substr": ["jsonlogic", 4, -2]})", R"("log")"},
    {R"({"substr": ["jsonlogic", 1, 3]})", R"("son")"},
    {R"({"+": ["3 coins", 2, 0.5]})", "5.5"},
    {R"({"-": [{"var": "coin"}, 100]})", "200"},
    {R"({"-": 2})", "-2"},
    {R"({"*": [2, "3", 4]})", "24"},
    {R"({"/": [1, 4]})", "0.25"},
    {R"({"/": [1, 0]})", "null"},
    {R"({"%": [{"var": "coin"}, 7]})", "6"},
    {R"({"min": [3, "1", 2]})", "1"},
    {R"({"max": [3, 1, 2]})", "3"},
    {R"({"merge": [1, [2, [3]], []]})", "[1,2,[3]]"},
    {R"({"some": [{"var": "items"}, {"and": [{"==": [{"var": "id"}, 7]}, {">": [{"var": "level"}, 1]}]}]})",
     "true"},
    {R"({"none": [{"var": "items"}, {"==": [{"var": "id"}, 8]}]})", "true"},
    {R"({"none": [{"var": "nowhere"}, true]})", "true"},
    {R"({"all": [{"var": "days"}, {"%": [{"var": ""}, 2]}]})", "true"},
    {R"({"all": [[], true]})", "false"},
    {R"({"filter": [{"var": "days"}, {">": [{"var": ""}, 1]}]})", "[3,5]"},
    {R"({"map": [{"var": "items"}, {"var": "id"}]})", "[7,9]"},
    {R"({"reduce": [{"var": "days"}, {"+": [{"var": "current"}, {"var": "accumulator"}]}, 10]})", "19"},
    {R"({"log": "seen"})", R"("seen")"},
    {R"([{"var": "level"}, {"a": 1, "b": 2}, {}])", R"([5,{"a":1,"b":2},{}])"},
};

TEST(JsonLogicTest, RulesComeToWhatTheFormatSays) {
  for (const auto& [rule, result] : CASES) EXPECT_EQ(ApplyJsonLogic(rule, DATA), result) << rule;
}

TEST(JsonLogicTest, WhatIsNoRuleIsAnError) {
  std::string deep;
  for (int i = 0; i < 100'000; i++) deep += R"({"!":[)";
  for (const std::string& rule : {std::string("{"), std::string(R"({"nonsense": 1})"), deep})
    EXPECT_ANY_THROW(ApplyJsonLogic(rule, DATA)) << rule.substr(0, 40);
}

TEST(JsonLogicTest, AConditionHoldsOnlyWhenItIsTrue) {
  ConditionData data;
  data.level = 3;
  const struct {
    const char* condition;
    bool isOk;
  } cases[] = {{"", true},
               {" ", false},
               {R"({"==": [1, 1]})", true},
               {R"({">": [{"var": "level"}, 3]})", false},
               {R"({"+": [1, 0]})", false},  // neither true nor false
               {"null", false},
               {R"({"==": [{"var": "country"}, null]})", true},  // nobody knows it
               {"{not JSON", false}};
  for (const auto& [condition, isOk] : cases) EXPECT_EQ(data.IsConditionOk(condition), isOk) << condition;
}

}  // namespace
