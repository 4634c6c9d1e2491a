#pragma once

#include <functional>
#include <string>

// What the prediction says of itself to whoever tunes it. Nothing is written while nobody reads.
enum class NoteKind { PLAIN, LIMIT_REACHED, CONFIRMED };
using PredictionNotes = std::function<void(const std::string& text, NoteKind kind)>;
