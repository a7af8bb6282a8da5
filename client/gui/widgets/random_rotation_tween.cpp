/*
 * Chains rotation tweens without end: each Swing picks a random angle and duration, and the
 * finished tween calls Swing again.
 */
#include "engine/device/random.h"
#include "engine/motion/rect_tweens.h"
#include "engine/platform.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Used in templates: rocks its object endlessly by small random angles around its initial rotation.
class RandomRotationTween final : public Component {
 public:
  Setting<float> RotationOffsetMin{"RotationOffset_Min", -10};  // degrees
  Setting<float> RotationOffsetMax{"RotationOffset_Max", 10};
  Setting<float> AnimationTimeMin{"AnimationTime_Min", 5};  // seconds
  Setting<float> AnimationTimeMax{"AnimationTime_Max", 7};

 private:
  void OnStart() override {
    // Read once, before the first swing. Targets are measured from here and not from the current
    // angle, so the object can't drift: a start of 30 with the default offsets stays between 20
    // and 40.
    _start = Rect().Euler();
    Swing();
  }
  // Without this, a running tween could still call Swing on a destroyed component.
  void OnDestroyed() override { _swing.Kill(); }

  void Swing() {
    auto& random = Platform::Get<IRandom>();
    const float offset = random.Real(RotationOffsetMin, RotationOffsetMax);
    const float seconds = random.Real(AnimationTimeMin, AnimationTimeMax);
    _swing.Kill();
    _swing =
        TweenRotation(Rect(), _start + Vector3{0, 0, offset}, seconds).OnComplete({this, &RandomRotationTween::Swing});
  }

  Vector3 _start;
  Tween _swing;
};

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::RandomRotationTween>;
