/*
 * Evaluates JSON Logic rules against data. ApplyJsonLogic parses both texts under a depth limit
 * and passes them to Apply, which walks the rule recursively. An object with one member names an
 * operator: LAZY_OPERATORS is searched first, whose functions receive raw rules and call Apply
 * themselves, then OPERATORS, whose arguments Apply has already worked out. Both kinds share one
 * signature and return new values, converting operands with the helpers at the top. Faults in the
 * texts leave as exceptions, while arithmetic on what is no number yields NaN.
 */
#include "model/json_logic.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>
#include <nlohmann/json.hpp>

#include "common/from_chars.h"

namespace {

using Json = nlohmann::json;

// Apply goes one level further into the rule with each nested call, so this limit on the parsed
// text also bounds its use of the stack.
constexpr int DEEPEST_LOGIC = 64;

Json Apply(const Json& rule, const Json& data);

// ---- Values, converted by the rules of JavaScript, from which the format has them

bool IsTruthy(const Json& value) {
  if (value.is_boolean()) return value.get<bool>();
  if (value.is_number()) return value != 0 && !std::isnan(value.get<double>());
  if (value.is_string()) return !value.get_ref<const std::string&>().empty();
  // An empty list is false here although JavaScript calls it true; an empty object is true, and
  // null falls through to false.
  return value.is_object() || (value.is_array() && !value.empty());
}

std::string ToText(const Json& value);

std::string Join(const Json& list, const char* separator) {
  std::string text;
  for (size_t i = 0; i < list.size(); i++) {
    if (i > 0) text += separator;
    // A null leaves its place empty but keeps the separator: [1,null,2] becomes "1,,2".
    if (!list[i].is_null()) text += ToText(list[i]);
  }
  return text;
}

std::string ToText(const Json& value) {
  if (value.is_string()) return value;
  if (value.is_array()) return Join(value, ",");
  if (value.is_object()) return "[object Object]";
  if (!value.is_number_float()) return value.dump();
  char digits[64];
  // to_chars gives the shortest digits that read back as the same number, so 2.0 becomes "2",
  // where dump() would write "2.0".
  return {digits, std::to_chars(digits, digits + sizeof digits, value.get<double>()).ptr};
}

// The number that a text begins with. It has to be all of it, unless a rest is allowed.
double ReadNumber(std::string_view text, bool isRestAllowed) {
  const char* SPACE = " \t\r\n";
  text.remove_prefix(std::min(text.find_first_not_of(SPACE), text.size()));
  text = text.substr(0, text.find_last_not_of(SPACE) + 1);
  if (text.starts_with('+')) text.remove_prefix(1);
  double number = 0;
  const auto [end, fault] = FromChars(text.data(), text.data() + text.size(), number);
  const bool isWhole = isRestAllowed || end == text.data() + text.size();
  return fault == std::errc() && isWhole && std::isfinite(number) ? number : NAN;
}

double ToNumber(const Json& value) {
  if (value.is_null()) return 0;
  if (value.is_boolean()) return value.get<bool>();
  if (value.is_number()) return value;
  const std::string text = ToText(value);
  // Blank text counts as 0, and so does an empty list, whose text is empty. [5] passes through "5"
  // to 5, and an object ends as NaN.
  return text.find_first_not_of(" \t\r\n") == std::string::npos ? 0 : ReadNumber(text, false);
}

// Sums and products take what a text begins with.
double ToAddend(const Json& value) {
  // "12px" gives 12 here but NaN in ToNumber(); null and true are read as words and give NaN,
  // where ToNumber() gives 0 and 1.
  return value.is_number() ? value.get<double>() : ReadNumber(ToText(value), true);
}

Json FromNumber(double number) {
  const double LARGEST_WHOLE = 9007199254740992;
  // Whole numbers become integers, so that 1 + 2 is written as 3 and not 3.0. Below 2^53 the cast
  // can't overflow; NaN fails the first test and stays a double.
  if (number == std::floor(number) && std::abs(number) < LARGEST_WHOLE) return int64_t(number);
  return number;
}

// Lists and objects are only equal to themselves, and every value here is a copy.
bool IsSame(const Json& a, const Json& b) { return !a.is_structured() && a == b; }

// A list or object is compared through its text: [1] == 1 becomes "1" == 1 and then 1 == 1, so
// true. Null doesn't equal 0, because nulls are settled before the conversion to numbers.
bool IsEqual(const Json& a, const Json& b) {
  if (a.is_structured() && b.is_structured()) return false;
  if (a.is_structured()) return IsEqual(ToText(a), b);
  if (b.is_structured()) return IsEqual(a, ToText(b));
  if (a.is_null() || b.is_null() || (a.is_string() && b.is_string())) return a == b;
  return ToNumber(a) == ToNumber(b);
}

template <class Compare>
bool IsInOrder(const Json& a, const Json& b, Compare compare) {
  // Texts are ordered as texts only when both sides are: "10" < "9" holds, but "10" < 9 compares
  // 10 with 9. There a NaN makes the result false.
  auto isText = [](const Json& value) { return value.is_string() || value.is_structured(); };
  return isText(a) && isText(b) ? compare(ToText(a), ToText(b)) : compare(ToNumber(a), ToNumber(b));
}

// ---- Arguments

const Json& At(const Json& list, size_t index) {
  // Static, because At() returns a reference to it. A missing argument thus reads as null, and
  // callers needn't check the size.
  static const Json NONE;
  return index < list.size() ? list[index] : NONE;
}

// "items.0.level" leads from the data inwards.
Json Find(const Json& data, const Json& path, const Json& otherwise) {
  if (path.is_null() || path == "") return data;
  const Json* found = &data;
  // The added dot closes the last step too, so the loop needs no case for it: "items.0.level."
  // yields items, 0 and level.
  std::string way = ToText(path) + ".";
  for (size_t begin = 0, end; (end = way.find('.', begin)) != std::string::npos; begin = end + 1) {
    const std::string step = way.substr(begin, end - begin);
    if (found->is_object() && found->contains(step)) {
      found = &(*found)[step];
      continue;
    }
    size_t index = 0;
    const auto read = std::from_chars(step.data(), step.data() + step.size(), index);
    const bool isIndex = !step.empty() && read.ec == std::errc() && read.ptr == step.data() + step.size();
    if (!found->is_array() || !isIndex || index >= found->size()) return otherwise;
    found = &(*found)[index];
  }
  // A null stored under the path is returned as it is; the alternative is for a path that leads
  // nowhere.
  return *found;
}

Json FindMissing(const Json& names, const Json& data) {
  Json missing = Json::array();
  for (const Json& name : names) {
    const Json value = Find(data, name, nullptr);
    if (value.is_null() || value == "") missing.push_back(name);
  }
  return missing;
}

// From a place on, so many; below 0 both are counted from the end.
Json CutText(const Json& values) {
  const std::string text = ToText(At(values, 0));
  const double size = double(text.size());
  auto read = [&](const Json& value) {
    // NaN must become 0 here, since clamp() would let it through to the cast to size_t.
    return std::isnan(ToNumber(value)) ? 0 : std::trunc(ToNumber(value));
  };
  const double start = read(At(values, 1)), begin = std::clamp(start < 0 ? size + start : start, 0., size);
  const double length = values.size() > 2 ? read(values[2]) : size;
  // A negative length leaves off that many bytes at the end: "jsonlogic" from 1 with -5 gives
  // begin 1 and end 9 - 5 = 4, so "son". The lower bound keeps the size from falling below 0.
  const double end = std::clamp(length < 0 ? size + length : begin + length, begin, size);
  return text.substr(size_t(begin), size_t(end - begin));
}

bool IsIn(const Json& thing, const Json& whole) {
  if (whole.is_string()) return ToText(whole).find(ToText(thing)) != std::string::npos;
  return whole.is_array() && std::ranges::any_of(whole, [&](const Json& one) { return IsSame(thing, one); });
}

template <class Combine>
Json Fold(const Json& values, double (*read)(const Json&), Combine combine) {
  if (values.empty()) return nullptr;
  double result = read(values[0]);
  for (size_t i = 1; i < values.size(); i++) result = combine(result, read(values[i]));
  return FromNumber(result);
}

// Three arguments ask whether the middle one lies between the others.
template <class Compare>
Json IsRising(const Json& values, Compare compare) {
  return IsInOrder(At(values, 0), At(values, 1), compare) &&
         (values.size() < 3 || IsInOrder(values[1], values[2], compare));
}

// ---- Operators whose arguments are worked out first

using Operator = Json (*)(const Json& values, const Json& data);

// The map is built at start-up, so static initializers in other files can't rely on it.
const std::map<std::string_view, Operator> OPERATORS = {
    {"var", [](const Json& v, const Json& data) { return Find(data, At(v, 0), At(v, 1)); }},
    {"missing",
     [](const Json& v, const Json& data) { return FindMissing(At(v, 0).is_array() ? v[0] : v, data); }},
    {"missing_some",
     [](const Json& v, const Json& data) {
       const Json missing = FindMissing(At(v, 1), data);
       // The names present are those listed less those missing: with one of two found that is 2 -
       // 1 = 1, enough for a need of 1.
       const bool isEnough = double(At(v, 1).size() - missing.size()) >= ToNumber(At(v, 0));
       return isEnough ? Json::array() : missing;
     }},
    {"==", [](const Json& v, const Json&) -> Json { return IsEqual(At(v, 0), At(v, 1)); }},
    {"!=", [](const Json& v, const Json&) -> Json { return !IsEqual(At(v, 0), At(v, 1)); }},
    {"===", [](const Json& v, const Json&) -> Json { return IsSame(At(v, 0), At(v, 1)); }},
    {"!==", [](const Json& v, const Json&) -> Json { return !IsSame(At(v, 0), At(v, 1)); }},
    {"<", [](const Json& v, const Json&) { return IsRising(v, std::less<>()); }},
    {"<=", [](const Json& v, const Json&) { return IsRising(v, std::less_equal<>()); }},
    {">", [](const Json& v, const Json&) -> Json { return IsInOrder(At(v, 0), At(v, 1), std::greater<>()); }},
    {">=",
     [](const Json& v, const Json&) -> Json {
       return IsInOrder(At(v, 0), At(v, 1), std::greater_equal<>());
     }},
    {"!", [](const Json& v, const Json&) -> Json { return !IsTruthy(At(v, 0)); }},
    {"!!", [](const Json& v, const Json&) -> Json { return IsTruthy(At(v, 0)); }},
    {"+", [](const Json& v, const Json&) { return v.empty() ? Json(0) : Fold(v, ToAddend, std::plus<>()); }},
    {"*", [](const Json& v, const Json&) { return Fold(v, ToAddend, std::multiplies<>()); }},
    {"-",
     [](const Json& v, const Json&) {
       return FromNumber(v.size() < 2 ? -ToNumber(At(v, 0)) : ToNumber(v[0]) - ToNumber(v[1]));
     }},
    {"/", [](const Json& v, const Json&) { return FromNumber(ToNumber(At(v, 0)) / ToNumber(At(v, 1))); }},
    {"%", [](const Json& v,
             const Json&) { return FromNumber(std::fmod(ToNumber(At(v, 0)), ToNumber(At(v, 1)))); }},
    {"min", [](const Json& v,
               const Json&) { return Fold(v, ToNumber, [](double a, double b) { return std::min(a, b); }); }},
    {"max", [](const Json& v,
               const Json&) { return Fold(v, ToNumber, [](double a, double b) { return std::max(a, b); }); }},
    {"cat", [](const Json& v, const Json&) -> Json { return Join(v, ""); }},
    {"substr", [](const Json& v, const Json&) { return CutText(v); }},
    {"in", [](const Json& v, const Json&) -> Json { return IsIn(At(v, 0), At(v, 1)); }},
    {"merge",
     [](const Json& v, const Json&) {
       Json merged = Json::array();
       for (const Json& part : v) {
         if (part.is_array())
           merged.insert(merged.end(), part.begin(), part.end());
         else
           merged.push_back(part);
       }
       return merged;
     }},
    {"log", [](const Json& v, const Json&) { return At(v, 0); }},
};

// ---- Operators that work out their arguments themselves: not all of them, or once for each thing of a list

Json Decide(const Json& rules, const Json& data) {
  // Conditions and results alternate, with an optional else at the end. Of five rules the loop
  // tests 0 and 2 and leaves i at 4, the else; of four it leaves i past the end, where At() gives
  // null. Results that aren't chosen are never worked out.
  size_t i = 0;
  for (; i + 1 < rules.size(); i += 2) {
    if (IsTruthy(Apply(rules[i], data))) return Apply(rules[i + 1], data);
  }
  return Apply(At(rules, i), data);
}

// The first that is (or isn't) truthy, else the last.
template <bool IS_TRUTH_WANTED>
Json TakeFirst(const Json& rules, const Json& data) {
  Json value;
  for (const Json& rule : rules) {
    value = Apply(rule, data);
    // The deciding value itself is returned, not a bool: "and" over 1, 0, 2 gives 0 without
    // working out the 2, and "or" over 0, 3 gives 3.
    if (IsTruthy(value) == IS_TRUTH_WANTED) break;
  }
  return value;
}

Json GetList(const Json& rules, const Json& data) {
  const Json list = Apply(At(rules, 0), data);
  // Anything but a list counts as an empty one, so "none" is then true and "some" and "all" are
  // false.
  return list.is_array() ? list : Json::array();
}

Json Filter(const Json& rules, const Json& data) {
  Json kept = Json::array();
  for (const Json& one : GetList(rules, data)) {
    // The item takes the place of the data: {"var": ""} is the item itself, and the outer data is
    // out of reach.
    if (IsTruthy(Apply(At(rules, 1), one))) kept.push_back(one);
  }
  return kept;
}

const std::map<std::string_view, Operator> LAZY_OPERATORS = {
    {"if", Decide},
    {"?:", Decide},
    {"and", TakeFirst<false>},
    {"or", TakeFirst<true>},
    {"filter", Filter},
    {"some", [](const Json& rules, const Json& data) -> Json { return !Filter(rules, data).empty(); }},
    {"none", [](const Json& rules, const Json& data) -> Json { return Filter(rules, data).empty(); }},
    {"all",
     [](const Json& rules, const Json& data) -> Json {
       const Json list = GetList(rules, data);
       auto fits = [&](const Json& one) { return IsTruthy(Apply(At(rules, 1), one)); };
       // all_of() is true for an empty list, but the format wants false.
       return !list.empty() && std::ranges::all_of(list, fits);
     }},
    {"map",
     [](const Json& rules, const Json& data) {
       Json mapped = Json::array();
       for (const Json& one : GetList(rules, data)) mapped.push_back(Apply(At(rules, 1), one));
       return mapped;
     }},
    {"reduce",
     [](const Json& rules, const Json& data) {
       // The start value is worked out with the outer data, while each step sees just current and
       // accumulator. Adding up [1, 2, 3] from 0 makes the accumulator 1, 3 and then 6.
       Json result = Apply(At(rules, 2), data);
       for (const Json& one : GetList(rules, data))
         result = Apply(At(rules, 1), {{"current", one}, {"accumulator", result}});
       return result;
     }},
};

// An object with one member is an operator and its arguments. All else stands for itself.
Json Apply(const Json& rule, const Json& data) {
  auto applyAll = [&](const Json& rules) {
    Json values = Json::array();
    for (const Json& one : rules) values.push_back(Apply(one, data));
    return values;
  };
  if (rule.is_array()) return applyAll(rule);
  // An object with no or several members is returned as it stands, operators inside it included.
  // Values found in the data aren't applied as rules, so objects there may have one member.
  if (!rule.is_object() || rule.size() != 1) return rule;
  const std::string& name = rule.begin().key();
  const Json& given = rule.begin().value();
  // A lone argument may come without its list: {"var": "a"} is read as {"var": ["a"]}.
  const Json rules = given.is_array() ? given : Json::array({given});
  if (auto lazy = LAZY_OPERATORS.find(name); lazy != LAZY_OPERATORS.end()) return lazy->second(rules, data);
  if (auto found = OPERATORS.find(name); found != OPERATORS.end())
    return found->second(applyAll(rules), data);
  throw std::invalid_argument("there is no operator " + name);
}

Json Parse(std::string_view text) {
  return Json::parse(text, [](int depth, Json::parse_event_t, Json&) {
    if (depth > DEEPEST_LOGIC) throw std::invalid_argument("it is nested too deeply");
    return true;
  });
}

}  // namespace

std::string ApplyJsonLogic(std::string_view rule, std::string_view data) {
  // CutText() counts bytes and can split a character; the replace handler keeps dump() from
  // throwing over that. NaN is written as null.
  return Apply(Parse(rule), Parse(data)).dump(-1, ' ', false, Json::error_handler_t::replace);
}
