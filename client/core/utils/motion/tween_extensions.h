#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"

namespace qs {
class AudioSource;
class CanvasGroup;
class Graphic;
class Slider;
}  // namespace qs

namespace qs::utils {

// The tweens that screens use most. The moved thing is the target. Tween::ToTask awaits one.
struct TweenExtensions {
  // Moves the anchored position; with snapping, in whole units.
  static Tween DORectTransformMove(RectTransform& rect, Vector3 end, float seconds, bool snapping = false);
  static Tween DORectTransformMove(RectTransform& rect, Vector2 end, float seconds, Easing ease);
  static Tween DORectTransformScaleHeight(RectTransform& rect, float height, float seconds);
  static Tween DOColor(Graphic& image, const Color& end, float seconds);
  static Tween DoValue(Slider& slider, float target, float seconds);

  // To a volume or an opacity from 0 to 1; what lies beyond counts as the nearer one.
  static Tween DOFade(AudioSource& audio, float end, float seconds);
  static Tween DOFade(CanvasGroup& group, float end, float seconds);

  // Between two points of the world in so many waves, which reach out by a share of the distance. No tween where there
  // is no rectangle.
  static Tween DORectMoveSinePath(Handle<RectTransform> rect, Vector3 from, Vector3 to, float seconds, float amplitude,
                                  int frequency);
};

}  // namespace qs::utils
