#pragma once

#include <vector>

#include "client/gui/effects/base_twinkle_animation.h"
#include "engine/motion/curve.h"
#include "engine/motion/gradient.h"
#include "engine/ui/image.h"

namespace qs::effects {

// Sends waves of size and colour along a row of images, from the last towards the first.
class TwinkleAnimation final : public BaseTwinkleAnimation {
 public:
  Setting<bool> ExcludeColorAnimation{"_excludeColorAnimation"};
  RefList<Image> Images{"_images"};
  Setting<float> Amplitude{"_amplitude", 10};                            // lights in one wave
  Setting<std::vector<Gradient>> LedGlowGradients{"_ledGlowGradients"};  // the waves take them in turn
  Setting<Curve> LedScaleCurve{"_ledScaleCurve", DefaultScaleCurve()};
  Setting<float> WaveOffset{"_waveOffset"};  // the gap behind each wave, in lengths of one

  void SetWaveOffset(float offset) { WaveOffset = offset; }

  // For those who make templates.
  void AssignChildImages();
  void ResetGradients();  // leaves alone those that are there
  void ResetScaleCurve() { LedScaleCurve = DefaultScaleCurve(); }

 private:
  static Curve DefaultScaleCurve() { return Curve({{0, 1}, {1, 0.2f}}); }

  void OnDisabled() override;
  void Twinkle() override;
  void Light(Image& led, float waves) const;
};

}  // namespace qs::effects
