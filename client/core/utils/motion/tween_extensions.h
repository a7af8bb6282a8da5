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

// The tweens that screens use most. The animated object is the tween's target. Await a tween with Tween::ToTask.
struct TweenExtensions {
  // Moves the anchored position; with snapping, in whole units.
  static Tween DORectTransformMove(RectTransform& rect, Vector3 end, float seconds, bool snapping = false);
  static Tween DORectTransformMove(RectTransform& rect, Vector2 end, float seconds, Easing ease);
  static Tween DORectTransformScaleHeight(RectTransform& rect, float height, float seconds);
  static Tween DOColor(Graphic& image, const Color& end, float seconds);
  static Tween DoValue(Slider& slider, float target, float seconds);

  // Fades a volume or an opacity. The end value is clamped to between 0 and 1.
  static Tween DOFade(AudioSource& audio, float end, float seconds);
  static Tween DOFade(CanvasGroup& group, float end, float seconds);

  // Moves between two world positions along a sine wave. The frequency is the number of waves, and the amplitude is a
  // fraction of the distance. Returns an empty tween if rect is null.
  static Tween DORectMoveSinePath(Handle<RectTransform> rect, Vector3 from, Vector3 to, float seconds, float amplitude,
                                  int frequency);
};

}  // namespace qs::utils
