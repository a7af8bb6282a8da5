#pragma once

#include "engine/scene/fields.h"

namespace qs::effects {

// The clock of a row of chasing lights. It runs from the start, but the lights animate only after the delay.
class BaseTwinkleAnimation : public Component {
 public:
  Setting<bool> ExecuteInEditor{"_executeInEditor"};
  Setting<float> TwinklingSpeed{"_twinklingSpeed", 8};  // lights per second
  Setting<float> StartDelay{"_startDelay"};
  Setting<float> StartOffset{"_startOffset"};  // in seconds

 protected:
  void OnStart() override { RestartClock(); }
  void OnUpdate(float seconds) override;

  void RestartClock();
  float LedTime() const;
  virtual void Twinkle() = 0;

 private:
  double _startTime = 0;
  float _timer = 0;
  bool _animationStarted = false;
};

}  // namespace qs::effects
