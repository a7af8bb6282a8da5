#pragma once

#include "engine/graphics/graphic.h"

namespace qs::views {

// Catches touches without being seen.
class NonDrawingGraphics final : public Graphic {};

}  // namespace qs::views
