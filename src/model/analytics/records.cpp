/*
 * Names the analytics records to RECORD_TABLE and writes amounts as plain decimals, never with an
 * exponent.
 */
#include "model/analytics/records.h"

#include <charconv>

#include "model/record_table.h"

RECORD_TABLE(UserMetrics, VexoAnalyticsEvent, GlobalEventParams)

std::string ToAmount(double dollars) {
  // Room for every finite double: the largest has 309 digits, the smallest takes about 330
  // characters.
  char text[400];
  return {text, std::to_chars(text, text + sizeof text, dollars, std::chars_format::fixed).ptr};
}
