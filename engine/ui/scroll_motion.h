#pragma once

namespace qs {

// How far something follows that is pulled past an edge: ever less, and never as far as the view is long.
float RubberDelta(float overStretching, float viewSize);

// Moves a value to its target as a damped spring does. `smoothTime` is about how long that takes.
float SmoothDamp(float current, float target, float& speed, float smoothTime, float seconds);

}  // namespace qs
