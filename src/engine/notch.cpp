/*
 * Asks the platform how far cutouts and the like reach in from a window's edges, and gives the
 * rest as a rectangle in pixels, from the lower left corner. The preprocessor picks one of three
 * versions: Android through JNI, 64-bit iOS through the Objective-C runtime, or one that has no
 * answer.
 */
#include "engine/notch.h"

#include <SDL.h>

#if defined(__ANDROID__)

#include <jni.h>

std::optional<Rect> Notch::FindSafeArea(SDL_Window*, int width, int height) {
  auto* env = static_cast<JNIEnv*>(SDL_AndroidGetJNIEnv());
  // DisplayCutout exists from API level 28 on.
  if (SDL_GetAndroidSDKVersion() < 28) return {};
  // The frame collects the local references made below, and PopLocalFrame frees them together. A
  // failure leaves an exception pending, which must be cleared before returning.
  if (env->PushLocalFrame(16) != 0) {
    env->ExceptionClear();
    return {};
  }
  // What has no answer, or ends in an exception, is null for the next question.
  const auto ask = [env](jobject object, const char* method, const char* type) -> jobject {
    if (!object) return nullptr;
    const jmethodID id = env->GetMethodID(env->GetObjectClass(object), method, type);
    // An unknown method gives a null id and a pending exception, under which further JNI calls are
    // not allowed; hence the clearing below.
    jobject answer = id ? env->CallObjectMethod(object, id) : nullptr;
    if (!env->ExceptionCheck()) return answer;
    env->ExceptionClear();
    return nullptr;
  };
  jobject found = static_cast<jobject>(SDL_AndroidGetActivity());
  found = ask(found, "getWindow", "()Landroid/view/Window;");
  found = ask(found, "getDecorView", "()Landroid/view/View;");
  found = ask(found, "getRootWindowInsets", "()Landroid/view/WindowInsets;");
  found = ask(found, "getDisplayCutout", "()Landroid/view/DisplayCutout;");
  const auto measure = [&](const char* method) {
    // Without a cutout each inset is 0 and the result is the whole window.
    if (!found) return 0.f;
    return float(env->CallIntMethod(found, env->GetMethodID(env->GetObjectClass(found), method, "()I")));
  };
  const float left = measure("getSafeInsetLeft"), right = measure("getSafeInsetRight");
  const float top = measure("getSafeInsetTop"), bottom = measure("getSafeInsetBottom");
  env->PopLocalFrame(nullptr);
  return Rect{left, bottom, float(width) - left - right, float(height) - top - bottom};
}

#elif defined(__IPHONEOS__) && defined(__aarch64__)  // other processors return such a struct by another call

#include <SDL_syswm.h>
#include <objc/message.h>

std::optional<Rect> Notch::FindSafeArea(SDL_Window* window, int width, int height) {
  struct Insets {
    double top, left, bottom, right;  // points
  };
  SDL_SysWMinfo info{};
  // SDL fills the struct only if it finds the version set beforehand.
  SDL_VERSION(&info.version);
  SDL_GetWindowWMInfo(window, &info);
  // objc_msgSend has to be called through a pointer of the method's true type, or the returned
  // struct is not passed correctly.
  const auto ask = reinterpret_cast<Insets (*)(void*, SEL)>(objc_msgSend);
  const Insets insets = ask(info.info.uikit.window, sel_registerName("safeAreaInsets"));
  int points = 0;
  SDL_GetWindowSize(window, &points, nullptr);
  // Insets come in points: 1170 pixels over 390 points give 3, so an inset of 47 points takes 141
  // pixels.
  const double scale = double(width) / points;
  return Rect{float(insets.left * scale), float(insets.bottom * scale),
              float(width - (insets.left + insets.right) * scale),
              float(height - (insets.top + insets.bottom) * scale)};
}

#else

std::optional<Rect> Notch::FindSafeArea(SDL_Window*, int, int) { return {}; }

#endif
