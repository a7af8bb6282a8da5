#pragma once

#include "engine/input/pointer.h"

namespace qs {

class Scene;

// The topmost graphic at a point of the screen that catches touches, as the canvases, groups and masks above it allow.
Pointer::Target FindUnderPointer(const Scene& scene, Vector2 point);

}  // namespace qs
