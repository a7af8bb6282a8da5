#include "engine/motion/animators.h"

#include <utility>

#include "engine/engine.h"
#include "engine/motion/take_out.h"

namespace qs {

void AnimatedComponent::OnEnabled() { Engine::Current().Get<Animators>().Add(*this); }

Animators::Animators(Engine& engine) : _engine(engine) { engine.At(Moment::Animate) += {this, &Animators::Run}; }

void Animators::Add(AnimatedComponent& component) {
  if (!std::exchange(component._isListed, true)) _live.push_back(Self(&component));
}

void Animators::Run() {
  const FrameTime time = _engine.Time();
  // Those that another one enables are added at the end, and must not be drawn before their first animation.
  for (std::size_t i = 0; i < _live.size(); ++i) {
    const auto each = _live[i].lock();
    if (!each || !each->IsLive()) continue;
    try {
      each->Animate(time);
    } catch (...) {
      _engine.Failed()(std::current_exception());
    }
  }
  detail::TakeOut(_live, [](const auto& weak) {
    const auto each = weak.lock();
    return !each || (!each->IsLive() && std::exchange(each->_isListed, false));
  });
}

}  // namespace qs
