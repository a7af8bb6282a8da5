#pragma once

namespace qs {

// How far content moves when it is pulled past an edge: less and less, and always less than the view's size.
float RubberDelta(float overStretching, float viewSize);

// Moves a value to its target as a damped spring does. `smoothTime` is about how long that takes.
float SmoothDamp(float current, float target, float& speed, float smoothTime, float seconds);

}  // namespace qs
