#pragma once

#include "engine/math.h"

namespace qs {
class GameObject;
class RectTransform;
}  // namespace qs

// A game's rectangle is in screen pixels from the top left, while the engine measures from the bottom left.

namespace qs::slots {

Vector2 ScreenSize();

// Pulls the edges of `frame` in by the game's distances from the screen's edges, multiplied by the scale of each axis.
void FrameGame(RectTransform& frame, const Rectangle& gameRect, Vector2 scale);
// The scale of both axes is the game's share of the screen's height. Returns that scale.
float FrameNativeGame(RectTransform& frame, const Rectangle& gameRect);

// Pixels per canvas unit, or 1 outside a canvas. Warns if the object is not on the client's main canvas.
float RootCanvasScaleFactor(const GameObject& object);

}  // namespace qs::slots
