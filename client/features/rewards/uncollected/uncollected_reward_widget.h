#pragma once

#include "base/event.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"

namespace qs::rewards {

// The badge that top bars show while there are uncollected rewards. It jumps on each update that leaves it visible.
class UncollectedRewardWidget final : public Component {
 public:
  Ref<Animator> Badge{"_animator"};

  Event<> AnimationFinished;

  void UpdateUncollectedRewards(int count);
  void SetShowFrenzyEndBadge(bool isShown);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnAnimationFinished() { AnimationFinished(); }
  void UpdateBadge();

  int _uncollectedRewardsCount = 0;
  bool _showsFrenzyEndBadge = false;
};

}  // namespace qs::rewards
