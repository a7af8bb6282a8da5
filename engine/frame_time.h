#pragma once

#include <cstdint>

namespace qs {

// The engine's time. The values stay constant during a frame.
struct FrameTime {
  std::int64_t Frame = 0;  // the first frame is 1
  float Delta = 0;         // seconds of this frame, following the time scale
  float UnscaledDelta = 0;
  float SmoothDelta = 0;  // Delta, smoothed over the last frames
  double SinceStart = 0;  // the sum of Delta
  double RealSinceStart = 0;
  float Scale = 1;
  float FixedDelta = 0.02f;
  float MaxDelta = 1.0f / 3;  // a longer frame counts as this long in game time
};

}  // namespace qs
