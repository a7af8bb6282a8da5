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
  Setting<std::vector<Gradient>> LedGlowGradients{"_ledGlowGradients"};  // successive waves cycle through these
  Setting<Curve> LedScaleCurve{"_ledScaleCurve", DefaultScaleCurve()};
  Setting<float> WaveOffset{"_waveOffset"};  // the gap behind each wave, in wavelengths

  void SetWaveOffset(float offset) { WaveOffset = offset; }

  // Helpers for template authors.
  void AssignChildImages();
  void ResetGradients();  // adds a default gradient only if the list is empty
  void ResetScaleCurve() { LedScaleCurve = DefaultScaleCurve(); }

 private:
  static Curve DefaultScaleCurve() { return Curve({{0, 1}, {1, 0.2f}}); }

  void OnDisabled() override;
  void Twinkle() override;
  void Light(Image& led, float waves) const;
};

}  // namespace qs::effects
