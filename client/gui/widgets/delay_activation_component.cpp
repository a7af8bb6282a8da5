#include "engine/motion/tween.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Keeps its object hidden for the first seconds. The delay runs even while game time is paused.
class DelayActivationComponent final : public Component {
  void OnStart() override {
    Owner().SetActive(false);
    _delayTween = DelayedCall(_delay, {this, &DelayActivationComponent::Activate}).IgnoreTimeScale();
  }
  void OnDestroyed() override { _delayTween.Kill(); }
  void Activate() { Owner().SetActive(true); }

  Setting<float> _delay{"_delay"};
  Tween _delayTween;
};

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::DelayActivationComponent>;
