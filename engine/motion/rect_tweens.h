#pragma once

#include <functional>

#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"

namespace qs {

// Tweens of an object's place. Each starts from where the object is by then, and the place is its target.
Tween TweenPosition(RectTransform& rect, Vector3 to, float seconds);  // in the world
Tween TweenLocalPosition(RectTransform& rect, Vector3 to, float seconds);
Tween TweenAnchoredPosition(RectTransform& rect, Vector2 to, float seconds);
Tween TweenAnchoredPosition3D(RectTransform& rect, Vector3 to, float seconds);
Tween TweenSizeDelta(RectTransform& rect, Vector2 to, float seconds);
Tween TweenScale(RectTransform& rect, Vector3 to, float seconds);
Tween TweenScale(RectTransform& rect, float to, float seconds);

// Along any path in the world, given by the point after a share of the way.
Tween TweenPath(RectTransform& rect, std::function<Vector3(float)> path, float seconds);

// Whether a turn about an axis takes the shortest way, or the whole one with all full circles that the angles tell.
enum class Turn { Shortest, Full };

// To angles in degrees, or to an orientation by the shortest way.
Tween TweenRotation(RectTransform& rect, Vector3 degrees, float seconds, Turn turn = Turn::Shortest);
Tween TweenRotation(RectTransform& rect, Quaternion to, float seconds);
Tween TweenLocalRotation(RectTransform& rect, Vector3 degrees, float seconds, Turn turn = Turn::Shortest);
Tween TweenLocalRotation(RectTransform& rect, Quaternion to, float seconds);
// On by so many degrees about the object's own axes.
Tween TweenSpin(RectTransform& rect, Vector3 degrees, float seconds);

// Swings the scale out by `punch` and back, ever less, until it rests where it was. It swings `vibrato` times a second;
// the elasticity says how far it also swings the other way.
Tween TweenPunchScale(RectTransform& rect, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1);

}  // namespace qs
