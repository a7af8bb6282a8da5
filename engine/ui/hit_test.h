#pragma once

#include "engine/input/pointer.h"

namespace qs {

class Scene;

// Whether a point of the screen lies in the rectangle, as the camera sees it; none: flat on the screen.
bool IsInside(const RectTransform& rect, Vector2 screenPoint, const Camera* camera);

// The topmost graphic at a point of the screen that catches touches, as the canvases, groups and masks above it allow.
Pointer::Target FindUnderPointer(const Scene& scene, Vector2 point);

}  // namespace qs
