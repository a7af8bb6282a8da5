#include "engine/motion/tweens.h"

#include <utility>

#include "engine/engine.h"
#include "engine/motion/animators.h"
#include "engine/motion/take_out.h"

namespace qs {

Tweens::Tweens(Engine& engine) : _engine(engine) {
  // Let the animators subscribe first, so that a tween wins when both write the same value.
  engine.Get<Animators>();
  engine.At(Moment::Animate) += {this, &Tweens::Run};
}

Tweens::~Tweens() {
  for (const auto& each : std::exchange(_running, {})) each->End();
}

Tween Tweens::Begin(std::shared_ptr<detail::TweenCore> core) {
  core->FirstFrame = _engine.Time().Frame;
  _running.push_back(core);
  return Tween(std::move(core));
}

void Tweens::Run() {
  const FrameTime time = _engine.Time();
  const std::size_t count = _running.size();  // tweens created in this loop wait for the next frame
  for (std::size_t i = 0; i < count; ++i) {
    const auto each = _running[i];
    if (each->IsPaused || each->IsPart) continue;
    // A tween created in this frame has no elapsed time yet.
    const float passed = each->IgnoresTimeScale ? time.UnscaledDelta : time.Delta;
    each->Advance(each->FirstFrame == time.Frame ? 0 : passed);
  }
  detail::TakeOut(_running, [](const auto& each) { return each->IsEnded() || each->IsPart; });
}

}  // namespace qs
