/*
 * Builds tweens for rects, graphics, sliders and audio. Where the engine's ready-made tweens do
 * not fit, a getter and a setter are passed to TweenTo, and SetTarget names the animated object.
 * These functions hold the object by reference, so it must still exist whenever the tween calls
 * them.
 */
#include "client/core/utils/motion/tween_extensions.h"

#include <cmath>
#include <numbers>

#include "engine/media/audio_source.h"
#include "engine/motion/graphic_tweens.h"
#include "engine/motion/rect_tweens.h"
#include "engine/motion/value_tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/slider.h"

namespace qs::utils {

Tween TweenExtensions::DORectTransformMove(RectTransform& rect, Vector3 end, float seconds, bool snapping) {
  if (!snapping) return TweenAnchoredPosition3D(rect, end, seconds);
  const auto snap = [&rect](Vector3 position) {
    // Rounds at each step, not just at the end, so the rect stays on whole units throughout the
    // movement.
    rect.SetAnchoredPosition3D({std::nearbyint(position.X), std::nearbyint(position.Y), std::nearbyint(position.Z)});
  };
  return TweenTo<Vector3>([&rect] { return rect.AnchoredPosition3D(); }, snap, end, seconds).SetTarget(rect);
}

Tween TweenExtensions::DORectTransformMove(RectTransform& rect, Vector2 end, float seconds, Easing ease) {
  return TweenAnchoredPosition(rect, end, seconds).SetEase(ease);
}

Tween TweenExtensions::DORectTransformScaleHeight(RectTransform& rect, float height, float seconds) {
  // Reads the width again at each step, so a change made to it meanwhile is kept.
  const auto scale = [&rect](float now) { rect.SetSizeDelta({rect.SizeDelta().X, now}); };
  return TweenTo<float>([&rect] { return rect.SizeDelta().Y; }, scale, height, seconds).SetTarget(rect);
}

Tween TweenExtensions::DOColor(Graphic& image, const Color& end, float seconds) {
  return TweenColor(image, end, seconds);
}

Tween TweenExtensions::DoValue(Slider& slider, float target, float seconds) {
  return TweenProperty(slider, &Slider::Value, &Slider::SetValue, target, seconds);
}

Tween TweenExtensions::DOFade(AudioSource& audio, float end, float seconds) {
  const auto fade = [&audio](float volume) { audio.Volume = volume; };
  return TweenTo<float>([&audio] { return *audio.Volume; }, fade, Clamp01(end), seconds).SetTarget(audio);
}

Tween TweenExtensions::DOFade(CanvasGroup& group, float end, float seconds) {
  return TweenProperty(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, Clamp01(end), seconds);
}

Tween TweenExtensions::DORectMoveSinePath(Handle<RectTransform> rect, Vector3 from, Vector3 to, float seconds,
                                          float amplitude, int frequency) {
  if (!rect) return {};
  const Vector3 way = to - from;
  // Perpendicular to the way in the xy plane: a way of (100, 0, 0) with amplitude 0.1 gives (0,
  // -10, 0). The second normalising matters when the way has a z part, which makes the cross
  // product shorter than 1.
  const Vector3 side = Cross(way.Normalised(), {0, 0, 1}).Normalised() * (Clamp01(amplitude) * way.Length());
  // A whole number of waves brings the sine back to 0 at t = 1, so the path ends at the target.
  // With frequency 2, the first peak is at t = 0.125.
  const float waves = 2 * std::numbers::pi_v<float> * static_cast<float>(frequency);
  // An easing that overshoots affects only the wave, not the position along the line.
  const auto path = [=](float t) { return from + way * Clamp01(t) + side * std::sin(t * waves); };
  return TweenPath(*rect, path, seconds);
}

}  // namespace qs::utils
