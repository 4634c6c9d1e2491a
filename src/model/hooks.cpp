#include "model/hooks.h"

std::string (*ModelHooks::sText)(std::string_view, std::span<const std::string>) =
    [](std::string_view key, std::span<const std::string>) { return std::string(key); };

User* (*ModelHooks::sSignedInUser)() = []() -> User* { return nullptr; };
