/*
 * Gives each image of a row its place in a repeating wave and sets its scale and colour from that
 * place. Twinkle reads the clock once for the whole row, and Light works out a single image.
 * Disabling restarts the clock and, unless ExecuteInEditor is set, restores the images.
 */
#include "client/gui/effects/twinkle_animation.h"

#include <algorithm>

#include "client/core/utils/math_utils.h"
#include "engine/assets/skeleton_rule.h"

template class qs::KnownComponent<qs::effects::TwinkleAnimation>;

namespace qs::effects {
namespace {

// The result can be length itself: a tiny negative value wraps to just below it and rounds up.
float Repeat(float value, float length) {
  return std::max(0.0f, std::min(utils::MathUtils::Mod(value, length), length));
}

const bool kGrownLightsGlow = FinishSkeleton<TwinkleAnimation>(&TwinkleAnimation::ResetGradients);

}  // namespace

void TwinkleAnimation::AssignChildImages() {
  const auto found = Owner().GetAllInChildren<Image>();
  Images = {found.begin(), found.end()};
}

void TwinkleAnimation::ResetGradients() {
  if (LedGlowGradients->empty())
    LedGlowGradients.Edit().push_back(Gradient({{0, {1, 1, 1}}, {1, {0, 0, 0}}}, {{0, 1}, {1, 0}}));
}

void TwinkleAnimation::Twinkle() {
  const float time = LedTime();
  for (std::size_t i = 0; i < Images.size(); ++i) {
    // With an Amplitude of 10 at time 2, light 3 is half a wave in.
    if (Images[i]) Light(*Images[i], (time + static_cast<float>(i)) / Amplitude);
  }
}

void TwinkleAnimation::Light(Image& led, float waves) const {
  const float phase = Repeat(waves, WaveOffset + 1);
  // In the gap a light keeps the size and colour it last had.
  if (phase > 1) return;
  const float scale = LedScaleCurve->Evaluate(phase);
  led.Rect().SetLocalScale({scale, scale, scale});

  const std::vector<Gradient>& gradients = LedGlowGradients;
  if (ExcludeColorAnimation || gradients.empty()) return;
  // Rounding can make the index equal to the gradient count, so it is clamped below.
  const auto turn = static_cast<std::size_t>(Repeat(waves, static_cast<float>(gradients.size())));
  led.SetColor(gradients[std::min(turn, gradients.size() - 1)].Evaluate(phase));
}

void TwinkleAnimation::OnDisabled() {
  RestartClock();
  if (ExecuteInEditor) return;
  for (const auto& led : Images) {
    if (!led) continue;
    led->Rect().SetLocalScale({1, 1, 1});
    if (!ExcludeColorAnimation) led->SetColor({1, 1, 1, 1});
  }
}

}  // namespace qs::effects
