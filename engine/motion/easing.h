#pragma once

namespace qs {

class Json;

// How a movement spreads over its time: In starts slowly, Out ends slowly. Templates name them.
enum class Easing {
  Unset,  // counts as OutQuad
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InBack,
  OutBack,
  InOutBack,
  InElastic,
  OutElastic,
  InOutElastic,
  InBounce,
  OutBounce,
  InOutBounce,
};

// Maps the fraction of time passed to the fraction of distance covered. `progress` is clamped to 0..1, and both ends
// are exact. In between, Back and Elastic overshoot that range.
double Ease(Easing easing, double progress);

void ReadSetting(const Json& json, Easing& value);

}  // namespace qs
