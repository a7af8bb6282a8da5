/*
 * Feeds a timer display from two sources: a seconds field that an animation changes, and a tween
 * that runs between two times.
 */
#include "client/gui/widgets/timer_animations.h"

#include <utility>

#include "engine/math.h"
#include "engine/motion/value_tween.h"

template class qs::KnownComponent<qs::widgets::TimerAnimator>;
template class qs::KnownComponent<qs::widgets::TimerChangeAnimation>;

namespace qs::widgets {

void TimerAnimator::OnAnimated() {
  // The exchange stores the new value and returns the old one, so the timer is set only when the
  // number changes. The stored value starts at 0, so an initial 0 is not sent.
  if (std::exchange(_lastUpdatedSeconds, *Seconds) != *Seconds) Timer->SetTime(TimeSpan::FromSeconds(*Seconds));
}

void TimerChangeAnimation::ChangeTimeOverTime(TimeSpan from, TimeSpan to, Action onComplete) {
  const auto start = static_cast<float>(from.TotalSeconds());
  const auto end = static_cast<float>(to.TotalSeconds());
  const Callback<float> show(this, [this, start, end](float share) {
    // Clamping keeps the shown time between both ends even if the easing overshoots. From 10 to 20
    // seconds, a share of 0.5 shows 15.
    Timer->SetTime(TimeSpan::FromSeconds(start + Clamp01(share) * (end - start)));
  });
  const Action finish(this, [this, to, onComplete = std::move(onComplete)] {
    // Sets the exact end time, which the float arithmetic above may miss slightly, before the
    // caller is told.
    Timer->SetTime(to);
    onComplete();
  });
  _tween = TweenValue(0.0f, 1.0f, DurationSeconds, show).SetEase(*Ease).OnComplete(finish);
}

}  // namespace qs::widgets
