#pragma once

#include "ui/view.h"

// A part of a screen. Other than a plain view it hears of the backend's answers and of events.
class BaseLayout : public View {
 public:
  bool IsApiListenerRegistrationEnabled() const override { return true; }
  bool IsEventListenerRegistrationEnabled() const override { return true; }
};
