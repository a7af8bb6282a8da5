#pragma once

#include <cstdint>

#include "client/gui/widgets/base_display_timer.h"
#include "engine/motion/easing.h"
#include "engine/motion/tween.h"

namespace qs::widgets {

// Shows the seconds that an animation clip sets.
class TimerAnimator final : public Component {
 public:
  Setting<std::int32_t> Seconds{"_seconds"};
  Ref<BaseDisplayTimer> Timer{"_timer"};

 private:
  void OnAnimated() override;

  std::int32_t _lastUpdatedSeconds = 0;
};

// Counts a timer from one time to another.
class TimerChangeAnimation final : public Component {
 public:
  Ref<BaseDisplayTimer> Timer{"_timer"};
  Setting<Easing> Ease{"_ease", Easing::Linear};
  Setting<float> DurationSeconds{"_durationSeconds", 2};

  void ChangeTimeOverTime(TimeSpan from, TimeSpan to, Action onComplete = nullptr);

 private:
  void OnDestroyed() override { _tween.Kill(); }

  Tween _tween;
};

}  // namespace qs::widgets
