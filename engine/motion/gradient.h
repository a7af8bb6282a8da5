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
    Color Value;  // its alpha is ignored

    friend bool operator==(const ColorKey&, const ColorKey&) = default;
  };
  struct AlphaKey {
    float Time = 0;
    float Value = 1;

    friend bool operator==(const AlphaKey&, const AlphaKey&) = default;
  };

  // Blend interpolates between keys; Steps uses the value of the next key.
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

// {"colors": [[time, red, green, blue], ...], "alphas": [[time, alpha], ...], "mode": "Steps"}; "alphas" and "mode" are
// optional.
void ReadSetting(const Json& json, Gradient& value);

}  // namespace qs
