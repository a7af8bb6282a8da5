/*
 * Computes the pixels per unit; Apply makes the canvas fit itself again, which in turn asks for
 * this factor.
 */
#include "engine/ui/canvas_scaler.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/canvas.h"

namespace qs {

template class KnownComponent<CanvasScaler>;

float CanvasScaler::FactorFor(Vector2 screen) const {
  // The lower limit keeps Canvas::Fit from dividing by zero.
  if (ScaleMode == Mode::ConstantPixelSize) return std::max(0.01f, *Factor);
  const float byWidth = screen.X / ReferenceResolution->X;
  const float byHeight = screen.Y / ReferenceResolution->Y;
  // With 1600 x 600 pixels and a reference of 800 x 600, Expand takes 1 and Shrink takes 2.
  if (MatchMode == ScreenMatchMode::Expand) return std::min(byWidth, byHeight);
  if (MatchMode == ScreenMatchMode::Shrink) return std::max(byWidth, byHeight);
  // Interpolate logarithmically, so that the midpoint of factors 2 and 0.5 is 1.
  return std::exp2(Lerp(std::log2(byWidth), std::log2(byHeight), Clamp01(MatchWidthOrHeight)));
}

void CanvasScaler::Apply() {
  if (Canvas* canvas = Owner().Get<Canvas>()) canvas->Fit();
}

}  // namespace qs
