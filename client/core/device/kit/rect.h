#pragma once

#include "engine/math.h"

namespace qs::kit {

// In screen pixels, from the top left corner.
using Rect = Rectangle;

}  // namespace qs::kit
