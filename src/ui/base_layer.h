#pragma once

#include "core/controller/base_controller.h"

// What lies over an activity's pages: dialogs, popups, side menus. While one of them takes the player's
// touches, the controls of a match don't.
class BaseLayer : public BaseController {
 public:
  static bool IsInputInterceptorLayerAvailable() { return GetInputInterceptor() != nullptr; }
  static BaseLayer* GetInputInterceptor();  // the newest of them; null when the page is free

  virtual bool IsInterceptInput() const { return mIsInterceptInput; }
  void SetInterceptInput(bool isInterceptInput) { mIsInterceptInput = isInterceptInput; }

  void OnAwake() override;
  void OnDestroyed() override;

 private:
  static ListenerList<BaseLayer> sActiveLayers;
  bool mIsInterceptInput = true;
};
