#pragma once

#include "core/controller/base_controller.h"
#include "engine/cell_scroller.h"

// A row of a recycled list. Its class has a SetData through which the adapter fills it, again and again as it
// is reused.
class BaseListItemLayout : public BaseController, public Cell {};
