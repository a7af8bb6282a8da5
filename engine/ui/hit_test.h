#pragma once

#include "engine/input/pointer.h"

namespace qs {

class Scene;

// Whether a screen point is inside the rectangle as the camera sees it. Pass a null camera for a screen overlay.
bool IsInside(const RectTransform& rect, Vector2 screenPoint, const Camera* camera);

// The topmost graphic at a point of the screen that catches touches, as the canvases, groups and masks above it allow.
Pointer::Target FindUnderPointer(const Scene& scene, Vector2 point);

}  // namespace qs
