#pragma once

#include <vector>

#include "engine/math.h"

namespace qs {

class Json;

// A colour over 0 to 1. Colour and opacity have keys of their own. A new one is white throughout.
class Gradient {
 public:
  struct ColorKey {
    float Time = 0;
    Color Value;  // its alpha does not count

    friend bool operator==(const ColorKey&, const ColorKey&) = default;
  };
  struct AlphaKey {
    float Time = 0;
    float Value = 1;

    friend bool operator==(const AlphaKey&, const AlphaKey&) = default;
  };

  // Whether colours flow into each other, or each reaches back to the key before it.
  enum class Mode { Blend, Steps };

  Gradient() = default;
  explicit Gradient(std::vector<ColorKey> colors, std::vector<AlphaKey> alphas = {}, Mode mode = Mode::Blend);

  Color Evaluate(float time) const;

  friend bool operator==(const Gradient&, const Gradient&) = default;

 private:
  std::vector<ColorKey> _colors;
  std::vector<AlphaKey> _alphas;
  Mode _mode = Mode::Blend;
};

// {"colors": [[time, red, green, blue], ...], "alphas": [[time, alpha], ...], "mode": "Steps"}; the last two may lack.
void ReadSetting(const Json& json, Gradient& value);

}  // namespace qs
