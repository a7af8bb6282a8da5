#pragma once

#include <functional>

#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"

namespace qs {

// Tweens of a RectTransform, which is their target. Each reads its start value when it starts to run.
Tween TweenPosition(RectTransform& rect, Vector3 to, float seconds);  // in the world
Tween TweenLocalPosition(RectTransform& rect, Vector3 to, float seconds);
Tween TweenAnchoredPosition(RectTransform& rect, Vector2 to, float seconds);
Tween TweenAnchoredPosition3D(RectTransform& rect, Vector3 to, float seconds);
Tween TweenSizeDelta(RectTransform& rect, Vector2 to, float seconds);
Tween TweenScale(RectTransform& rect, Vector3 to, float seconds);
Tween TweenScale(RectTransform& rect, float to, float seconds);

// Moves along a path in world space. `path` returns the point at a fraction of the way.
Tween TweenPath(RectTransform& rect, std::function<Vector3(float)> path, float seconds);

// Whether a rotation takes the shortest way, or covers the whole angle including full circles.
enum class Turn { Shortest, Full };

// To angles in degrees, or to an orientation by the shortest way.
Tween TweenRotation(RectTransform& rect, Vector3 degrees, float seconds, Turn turn = Turn::Shortest);
Tween TweenRotation(RectTransform& rect, Quaternion to, float seconds);
Tween TweenLocalRotation(RectTransform& rect, Vector3 degrees, float seconds, Turn turn = Turn::Shortest);
Tween TweenLocalRotation(RectTransform& rect, Quaternion to, float seconds);
// Rotates by the given degrees about the object's own axes.
Tween TweenSpin(RectTransform& rect, Vector3 degrees, float seconds);

// Swings the scale out by `punch` and back, fading until it rests at its start value. It swings `vibrato` times a
// second; `elasticity` sets how far it swings in the opposite direction.
Tween TweenPunchScale(RectTransform& rect, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1);

}  // namespace qs
