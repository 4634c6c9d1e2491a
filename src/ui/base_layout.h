#pragma once

#include "ui/view.h"

// A part of a screen that has data of its own.
class BaseLayout : public View {};
