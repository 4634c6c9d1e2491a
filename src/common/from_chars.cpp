/*
 * Reads a floating-point number from the start of a character range, directly with std::from_chars
 * where the library offers that, or else through Read, which runs strtof or strtod on a terminated
 * copy.
 */
#include "common/from_chars.h"

#ifdef __cpp_lib_to_chars

std::from_chars_result FromChars(const char* start, const char* end, float& value) {
  return std::from_chars(start, end, value);
}
std::from_chars_result FromChars(const char* start, const char* end, double& value) {
  return std::from_chars(start, end, value);
}

#else

#include <cerrno>
#include <cmath>
#include <cstdlib>
#include <string>
#include <string_view>

namespace {

template <class T>
std::from_chars_result Read(T (*read)(const char*, char**), const char* start, const char* end, T& value) {
  // A copy, since these functions need an end, and know spaces, a plus and hexadecimal digits besides.
  const std::string_view all(start, size_t(end - start));
  // Cuts at the first letter no decimal number has: "1.5,2" leaves "1.5", and "0x1F" leaves "0".
  const std::string text(all.substr(0, all.find_first_not_of("0123456789.eE+-")));
  char* stop = nullptr;
  errno = 0;
  const T number = read(text.c_str(), &stop);
  if (stop == text.c_str() || text[0] == '+') return {start, std::errc::invalid_argument};
  const char* const next = start + (stop - text.c_str());
  // ERANGE can also come with a tiny but usable number, so just zero and infinity count as
  // failures; value then stays untouched.
  if (errno == ERANGE && (number == 0 || std::isinf(number))) return {next, std::errc::result_out_of_range};
  value = number;
  return {next, {}};
}

}  // namespace

std::from_chars_result FromChars(const char* start, const char* end, float& value) {
  return Read(std::strtof, start, end, value);
}
std::from_chars_result FromChars(const char* start, const char* end, double& value) {
  return Read(std::strtod, start, end, value);
}

#endif
