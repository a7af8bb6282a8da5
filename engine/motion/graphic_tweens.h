#pragma once

#include "engine/graphics/graphic.h"
#include "engine/motion/tween.h"

namespace qs {

// Tweens of a graphic's colour. The graphic is their target.
Tween TweenColor(Graphic& graphic, const Color& to, float seconds);
Tween TweenAlpha(Graphic& graphic, float to, float seconds);

}  // namespace qs
