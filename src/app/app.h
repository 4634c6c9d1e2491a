#pragma once

#include "app/base_app.h"

class AlertDialog;

// The application object. It lives from the first scene to the end and brings the managers with it. A scene
// may hold one of its own, so that it can be started alone: the second one goes as it comes.
class App final : public BaseApp {
 public:
  static Handle<App> instance;

  // The game's beginning: reads the settings and what the device remembers, and creates the application
  // object, which loads the first scene. For a picture nothing is remembered, so that it is the same everywhere.
  static void Launch(bool isForPicture = false);

  void OnAwake() override;
  void Hear(Ears& on) override;
  // One at a time: what fails while it is open is sent again with the rest.
  void ShowApiErrorAlert(const Ref<ApiResponse>& apiResponse) override;

 private:
  Handle<AlertDialog> mApiErrorAlertDialog;
};
