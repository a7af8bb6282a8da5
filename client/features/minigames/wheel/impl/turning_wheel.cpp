/*
 * Labels the sectors of a disc and turns it until the awarded one is at the pointer. SetPrizes
 * must come before Spin, since it stores the target. Turn then runs as one task: it may scale the
 * wheel up, turns the disc, plays the prize animation to its end, reports, and may go back to the
 * start. _isAtStart bars another turn until Revive is through.
 */
#include "client/features/minigames/wheel/turning_wheel.h"

#include <algorithm>

#include "client/features/liveops/runtime/event_texts.h"
#include "engine/motion/rect_tweens.h"
#include "engine/motion/value_tween.h"
#include "engine/scene/game_object.h"
#include "engine/ui/text.h"
#include "engine/waits.h"

namespace qs::minigames {
namespace {

constexpr float kFullTurn = 360;

}  // namespace

// Taken before the first turn, because Revive returns to both values.
void TurningWheel::OnStart() {
  _startRotation = WheelContainer->LocalRotation();
  _startScale = ScaleFXContainer->LocalScale();
}

void TurningWheel::SetPrizes(const FortuneWheel& prizes) {
  const auto& sectors = prizes.Sectors;
  _target = prizes.AwardedIndex;
  // The smallest count keeps the loop inside the labels and the prizes. With four prizes on five
  // sectors, the fifth label keeps its text.
  const int count = std::min({*SectorsQty, RewardsContainer->ChildCount(), static_cast<int>(sectors.size())});
  for (int i = 0; i < count; ++i) {
    auto* label = RewardsContainer->Child(i).Get<Text>();
    if (!label) return;
    switch (sectors[i].Type) {
      case FortuneWheelRewardType::Coins:
        label->SetText(liveops::StyledAmountText(sectors[i].Value));
        break;
      case FortuneWheelRewardType::NoReward:
        label->SetText("");
        break;
      case FortuneWheelRewardType::Collectible:
        label->SetText("NEXT");
        break;
      default:
        break;  // the template's text fits
    }
  }
}

void TurningWheel::Spin() {
  if (!_isAtStart) return;
  // With no sector to stop at, the spin is over at once and the wheel still counts as being at its
  // start.
  if (_target < 0 || _target >= SectorsQty) return OnSpinCompleted();
  _isAtStart = false;
  qs::Spawn(Turn());
}

Task<> TurningWheel::Turn() {
  if (IsFocusScale) {
    co_await ScaleTo({FocusScale, FocusScale, _startScale.Z}, FocusScaleUpDuration).ToTask();
    co_await Delay(TimeSpan::FromSeconds(FocusScaleAftermathDelay + FocusScaleUpDuration), DestroyToken());
  }
  GetAnimator().SetTrigger(_animation.SpinTrigger);
  // For target 1 of 8 this is 45 * 7 = 315 degrees. Turned backwards from 0, the disc ends at 45;
  // the full turns added below don't change that.
  const float wayToTarget = kFullTurn / static_cast<float>(*SectorsQty) * static_cast<float>(SectorsQty - _target);
  co_await TweenSpin(*WheelContainer, {0, 0, -(wayToTarget + kFullTurn * SpinQty)}, SpinDuration)
      .SetEase(Easing::InOutSine)
      .ToTask();
  co_await PlayToEnd(_animation.RewardTrigger, _animation.RewardState);
  OnSpinCompleted();
  if (IsAutoRevive) co_await Revive();
}

Task<> TurningWheel::Revive() {
  co_await Delay(TimeSpan::FromSeconds(ReviveDelay), DestroyToken());
  co_await TweenLocalRotation(*WheelContainer, _startRotation, ReviveDuration).SetEase(Easing::InOutSine).ToTask();
  if (IsFocusScale) co_await ScaleTo(_startScale, FocusScaleDownDuration).ToTask();
  // Last, so no spin can begin while the disc is on its way back.
  _isAtStart = true;
}

Tween TurningWheel::ScaleTo(Vector3 scale, float seconds) {
  const Vector3 from = ScaleFXContainer->LocalScale();
  // OutBack runs past 1 before it settles. Without Overshoots a share of 1.08 counts as 1, so the
  // scale never exceeds its goal.
  const auto show = [this, from, scale](float share) {
    ScaleFXContainer->SetLocalScale(Lerp(from, scale, _animation.Overshoots ? share : std::min(share, 1.0f)));
  };
  return TweenValue(0.0f, 1.0f, seconds, {this, show}).SetEase(Easing::OutBack);
}

Task<> TurningWheel::PlayToEnd(AnimatorHash trigger, AnimatorHash state) {
  Animator& animator = GetAnimator();
  animator.SetTrigger(trigger);
  // Without this state the wait below would not end until the wheel is destroyed.
  if (!animator.HasState(state)) co_return;
  bool hasBegun = false;
  const auto hasEnded = [&] {
    const auto now = animator.CurrentState();
    // The trigger doesn't make the state current at once, so the wait first sees it begin and only
    // then looks at its time, where 1 is the end of the clip.
    if (hasBegun) return now.NormalisedTime >= 1;
    hasBegun = now.Name == state;
    return false;
  };
  co_await WaitUntil(hasEnded, DestroyToken());
}

}  // namespace qs::minigames
