#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <string>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/rewards/wrapped_reward.h"
#include "client/gui/widgets/rect_tween.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// Shows the sum of all rewards of one kind, in an orb or in the strip of totals. New rewards are added to a pending
// value; revealing counts the shown value up to it.
class RewardPackRevealOrbRewardItemView : public Component {
 public:
  static constexpr int kNoAnimationIndex = std::numeric_limits<int>::max();

  Setting<bool> ShouldAnimateReveal{"_shouldAnimateReveal", true};
  Setting<float> AnimationDuration{"_animationDuration", 1};
  Setting<WrappedRewardType> Kind{"_wrappedRewardType"};
  Ref<widgets::RectTween> Flight{"_rectTween"};
  Ref<Animator> RevealAnimator{"_animator", Presence::Optional};
  Ref<Text> Value{"_valueText"};

  // Its place in the order of the reveal, from 1.
  int AnimationIndex = kNoAnimationIndex;

  // Null while the view shows nothing.
  const std::shared_ptr<IReward>& LastAddedReward() const { return _lastAddedReward; }

  virtual bool IsRewardSupported(const std::shared_ptr<IReward>& reward) const { return IsOfKind(reward); }
  virtual void AddReward(const std::shared_ptr<IReward>& reward, bool revealAtOnce);
  virtual void RevealValue();
  virtual void Clear();
  // The next reward starts a new sum. The shown value stays until it is revealed.
  virtual void ResetNewValue() { _pending = 0; }
  // Called before a reward is added, while the view may still be hidden.
  virtual void Prepare(const std::shared_ptr<IReward>& reward) {}

  // Completes when the view has appeared; the counting goes on. Fails if the template has no animator.
  Task<> RevealRewardAndValue(CancellationToken token);
  bool CanRevealValue() const;
  void SynchroniseCurrentValue();

  void SetContainer(RectTransform& container);
  void SetTweenMilestoneTarget(RectTransform& target) { Flight->MilestoneRect = &target; }

 protected:
  virtual std::string GetFormattedValue(std::int64_t value) const = 0;
  virtual std::int64_t GetRewardValue(const std::shared_ptr<IReward>& reward) const = 0;

  bool IsOfKind(const std::shared_ptr<IReward>& reward) const;
  void PlayIdle();
  // Logs the reward's type and returns 0.
  std::int64_t NoValue(const std::shared_ptr<IReward>& reward) const;

  void SetPendingValue(std::int64_t value) { _pending = value; }

 private:
  void OnUpdate(float seconds) override;
  void ShowValue(std::int64_t value) { Value->SetText(GetFormattedValue(value)); }

  std::int64_t _shown = 0;
  std::int64_t _pending = 0;
  std::shared_ptr<IReward> _lastAddedReward;
  std::optional<float> _countingFor;  // seconds; nullopt when it does not count
};

}  // namespace qs::rewards
