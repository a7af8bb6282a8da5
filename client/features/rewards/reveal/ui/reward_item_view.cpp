/*
 * Sums the rewards given to a view and counts the shown number up to that sum. AddReward raises
 * the pending value, RevealValue starts the count or jumps to the end, and OnUpdate advances it
 * until SynchroniseCurrentValue makes both values equal. Subclasses supply the number for a reward
 * and the text for a number.
 */
#include "client/features/rewards/reveal/ui/reward_item_view.h"

#include "base/exception.h"
#include "base/log/log.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "client/features/wallet/balance_math.h"
#include "engine/scene/game_object.h"

namespace qs::rewards {
namespace {

constexpr const char* kReveal = "Reveal";
constexpr const char* kRevealed = "Revealed";
constexpr const char* kIdle = "RewardPackOrbItem_Idle";

}  // namespace

void RewardPackRevealOrbRewardItemView::AddReward(const std::shared_ptr<IReward>& reward, bool revealAtOnce) {
  _lastAddedReward = reward;
  _pending = wallet::Plus(_pending, GetRewardValue(reward));
  // A view that is already counting needs no new reveal: OnUpdate reads the pending value each
  // time, so the running count heads for the new sum.
  if (revealAtOnce && CanRevealValue()) RevealValue();
}

Task<> RewardPackRevealOrbRewardItemView::RevealRewardAndValue(CancellationToken token) {
  if (!RevealAnimator) {
    throw InvalidOperationException("Unable to reveal reward due to animator isn't configured");
  }
  RevealAnimator->SetTrigger(kReveal);
  // Counting waits for the clip's event, so the number does not run before the item has appeared.
  co_await RevealAnimator->WaitForEventAsync(kRevealed, token);
  RevealValue();
}

void RewardPackRevealOrbRewardItemView::RevealValue() {
  // With nothing higher to show, no count starts, but the idle clip still plays.
  if (_shown < _pending && !_countingFor) {
    // A duration of zero skips the count, which also keeps OnUpdate from dividing by it.
    if (ShouldAnimateReveal && AnimationDuration > 0) {
      _countingFor = 0;
      // Writes the starting value now, as the text is blank after Clear.
      ShowValue(_shown);
    } else {
      SynchroniseCurrentValue();
    }
  }
  PlayIdle();
}

void RewardPackRevealOrbRewardItemView::OnUpdate(float seconds) {
  if (!_countingFor) return;
  *_countingFor += seconds;
  if (*_countingFor >= AnimationDuration) {
    SynchroniseCurrentValue();
  } else {
    // In float, so that it cannot overflow. Only the last value must be exact.
    const float shown = static_cast<float>(_shown);
    // The shown field stays at the starting value during the count. From 100 to 200 in 1 second,
    // 0.25 seconds in gives 125.
    const float value = Lerp(shown, static_cast<float>(_pending), *_countingFor / AnimationDuration);
    ShowValue(static_cast<std::int64_t>(value));
  }
}

void RewardPackRevealOrbRewardItemView::SynchroniseCurrentValue() {
  // Also ends a running count, so this can be used to jump to the final value.
  _countingFor.reset();
  _shown = _pending;
  ShowValue(_shown);
}

bool RewardPackRevealOrbRewardItemView::CanRevealValue() const {
  return !_countingFor && Owner().IsActiveInHierarchy();
}

void RewardPackRevealOrbRewardItemView::Clear() {
  _shown = _pending = 0;
  _countingFor.reset();
  _lastAddedReward = nullptr;
  AnimationIndex = kNoAnimationIndex;
  Flight->TransitionState = 0;  // it may have flown off
  Value->SetText("");
}

void RewardPackRevealOrbRewardItemView::SetContainer(RectTransform& container) {
  Owner().SetParent(&container.Owner(), Placement::Local);
}

bool RewardPackRevealOrbRewardItemView::IsOfKind(const std::shared_ptr<IReward>& reward) const {
  return WrappedRewardExtension::ToWrappedRewardType(reward) == Kind;
}

void RewardPackRevealOrbRewardItemView::PlayIdle() {
  if (RevealAnimator) RevealAnimator->Play(kIdle);
}

std::int64_t RewardPackRevealOrbRewardItemView::NoValue(const std::shared_ptr<IReward>& reward) const {
  Log::Warn(this, "Unable to parse reward due to unsupported type {0} provided", TypeOf(reward));
  return 0;
}

}  // namespace qs::rewards
