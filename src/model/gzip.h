#pragma once

#include <cstddef>

#include "model/values.h"

// Bytes as a text that travels: one gzip member in Base64.
Text Compress(const std::string& bytes);
// Null for what can't be read, and for what holds more than `limit` bytes: a small text can hold any number.
Text Decompress(const std::string& base64Data, size_t limit);
