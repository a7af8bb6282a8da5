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

// The share of the way covered after a share of the time. 0 and 1 are reached exactly, and time outside of them counts
// as the nearer one; in between, Back and Elastic leave the way at its ends.
double Ease(Easing easing, double progress);

void ReadSetting(const Json& json, Easing& value);

}  // namespace qs
