#pragma once

enum class SocialLoginType : int;

// What the analytics are told of by those who can't know them. They fill this in.
struct AnalyticsHooks {
  static inline void (*sLogin)(SocialLoginType method) = [](SocialLoginType) {};
  static inline void (*sConnectSocialAccount)(SocialLoginType method) = [](SocialLoginType) {};
  static inline void (*sMediatorDisconnect)() = [] {};
};
