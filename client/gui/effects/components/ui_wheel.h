#pragma once

#include "base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/fields.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// A prize wheel. It winds back, spins clockwise at a constant speed, slows down onto a segment and makes that pulse.
class UIWheel final : public Component {
 public:
  // The slow-down, which starts at angle 0.
  struct Landing {
    float EndRotation = 0;  // in degrees
    float Seconds = 0;
  };
  static Landing LandingOn(int segment, int segmentCount);

  // The object that turns. Its children are the segments, clockwise from the pointer.
  Ref<RectTransform> ContainerSegments{"ContainerSegments"};
  Setting<float> IdleSpinLoopsPerSecond{"IdleSpinLoopsPerSecond", 0.1f};
  Setting<float> BackBoostSpinAngle{"BackBoostSpinAngle", -30};
  Setting<float> SpinDuration{"SpinDuration", 4};  // the seconds at constant speed
  Setting<float> SpinLoopsPerSecond{"SpinLoopsPerSecond", 4};
  // These two are unused, but templates may set them.
  Ref<RectTransform> Pointer{"Pointer", Presence::Optional};
  Setting<float> BackBoostTime{"BackBoostTime"};

  Event<> OnConstantSpeedStarted;
  Event<> OnSlowingDownStarted;
  Event<> OnWheelLanded;

  // Replaces any running spin. Throws ArgumentOutOfRangeException if the wheel has segments, but not this one.
  void Spin(int landingSegment);
  void StopSpin();  // and return to angle 0
  void StartIdleSpin();
  void StopIdleSpin() { KillContainerTweens(); }
  void Reset();
  // Destroys all segments at once.
  void Empty();

 private:
  Tween RotateTo(float degrees, float seconds) const;
  void KillContainerTweens() const { Tween::KillAllOf(*ContainerSegments); }
  void RaiseConstantSpeedStarted() { OnConstantSpeedStarted(); }
  void RaiseSlowingDownStarted() { OnSlowingDownStarted(); }
  void Land();
  void PulseLandingSegment();

  Operation _spin{"Spin", &UIWheel::Spin};
  Operation _stopSpin{"StopSpin", &UIWheel::StopSpin};
  Operation _startIdleSpin{"StartIdleSpin", &UIWheel::StartIdleSpin};
  Operation _stopIdleSpin{"StopIdleSpin", &UIWheel::StopIdleSpin};
  Operation _reset{"Reset", &UIWheel::Reset};
  Operation _empty{"Empty", &UIWheel::Empty};

  Handle<GameObject> _landingSegment;
  Landing _landing;
  Tween _wheelSequence;
  Tween _pulse;
};

}  // namespace qs::effects
