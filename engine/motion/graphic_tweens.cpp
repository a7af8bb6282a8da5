/*
 * Builds tweens that read and write a graphic's tint or opacity. The lambdas refer to the graphic
 * itself, which is also set as the target.
 */
#include "engine/motion/graphic_tweens.h"

namespace qs {

Tween TweenColor(Graphic& graphic, const Color& to, float seconds) {
  return TweenTo([&] { return *graphic.Tint; }, [&](Color color) { graphic.SetColor(color); }, to, seconds)
      .SetTarget(graphic);
}

Tween TweenAlpha(Graphic& graphic, float to, float seconds) {
  return TweenTo([&] { return graphic.Tint->A; }, [&](float alpha) { graphic.SetAlpha(alpha); }, to, seconds)
      .SetTarget(graphic);
}

}  // namespace qs
