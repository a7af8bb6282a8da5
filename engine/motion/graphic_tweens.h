#pragma once

#include "engine/graphics/graphic.h"
#include "engine/motion/value_tween.h"

namespace qs {

// Tweens of a graphic's colour. The graphic is their target.
Tween TweenColor(Graphic& graphic, const Color& to, float seconds);
Tween TweenAlpha(Graphic& graphic, float to, float seconds);

// The same for any object with an opacity, such as a canvas group.
template <class T>
  requires requires(const T& target) { target.Alpha(); }
Tween TweenAlpha(T& target, float to, float seconds) {
  return TweenProperty(target, &T::Alpha, &T::SetAlpha, to, seconds);
}

}  // namespace qs
