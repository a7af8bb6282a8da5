/*
 * Fills a wheel of one or two rings, spins it and lands it on the prizes that were won. The order
 * of calls matters: ConfigureZarnelWheel stores the rings and coin amounts on which pictures and
 * target angles depend, InitiateTimedSpin waits for a click or the timeout, StartSpin sets the
 * rings turning, and SetTargetRewards tells them where to stop. The landing is announced once all
 * the rings in use have reached their targets.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_view.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/motion/animator.h"

namespace qs::zarnel {

using api::shared::IValueReward;
using api::shared::RewardType;
using rewards::IReward;

namespace {

// Runs at start-up and sets the expected length of the three segment lists. Each call is made only
// if the one before it returned true.
[[maybe_unused]] const bool kRingsAreComplete =
    AmendSkeleton<ZarnelWheelView>("_singleTierSegmentItems", {.Count = ZarnelWheelView::WheelTotalPositions}) &&
    AmendSkeleton<ZarnelWheelView>("_twoTierOuterSegmentItems", {.Count = ZarnelWheelView::WheelTotalPositions}) &&
    AmendSkeleton<ZarnelWheelView>("_twoTierInnerSegmentItems", {.Count = ZarnelWheelView::WheelTotalPositions});

std::size_t FilledCount(const ZarnelWheelRings::Ring& ring, const RefList<ZarnelWheelSegmentItem>& segments) {
  // Keeps the index inside both lists: 8 prizes and 6 segments fill 6 segments.
  return std::min(ring.size(), segments.size());
}

// The first segment if none has the reward.
float AngleOf(const ZarnelWheelRings::Ring& ring, const std::shared_ptr<IReward>& reward) {
  const auto found = std::ranges::find_if(
      ring, [&](const auto& each) { return ZarnelWheelRewardExtensions::IsEqual(each->Reward, reward); });
  // The index in the ring gives the angle: a reward found at index 3 lies at 3 * SegmentDegrees.
  // If a reward is on the ring twice, the first place counts.
  return found == ring.end() ? 0 : static_cast<float>(found - ring.begin()) * ZarnelWheelView::SegmentDegrees;
}

}  // namespace

void ZarnelWheelView::ConfigureZarnelWheel(ZarnelWheelRings rings) {
  _rings = std::move(rings);
  SingleTierWheel->SetActive(!_rings.IsTwoTier());
  TwoTierWheel->SetActive(_rings.IsTwoTier());

  // All amounts have to be known before the first segment is filled, because IconOf ranks each
  // amount against the whole ring.
  _rewardValues.clear();
  for (const auto& each : _rings.Outer) {
    const auto coins = std::dynamic_pointer_cast<IValueReward>(each->Reward);
    // Ends before a segment is filled. The static cast further down relies on this check.
    if (!coins) return Log::Warn(this, "The outer ring of a wheel can only have coins");
    // Keeps each amount once: 500, 100, 500, 50 becomes 500, 100, 50. Otherwise the second 500
    // would push the smaller amounts on to later pictures.
    if (!std::ranges::count(_rewardValues, coins->Value)) _rewardValues.push_back(coins->Value);
  }
  const auto& outer = _rings.IsTwoTier() ? TwoTierOuterSegments : SingleTierSegments;
  for (std::size_t i = 0; i < FilledCount(_rings.Outer, outer); ++i) {
    const auto& coins = _rings.Outer[i]->Reward;
    outer[i]->Configure(coins, *RewardViews, IconOf(std::static_pointer_cast<IValueReward>(coins)->Value));
  }
  for (std::size_t i = 0; i < FilledCount(_rings.Inner, TwoTierInnerSegments); ++i) {
    TwoTierInnerSegments[i]->Configure(_rings.Inner[i]->Reward, *RewardViews);
  }
}

void ZarnelWheelView::ConfigureRewardSegmentItem(ZarnelWheelSegmentItem& segment,
                                                 const std::shared_ptr<IReward>& reward,
                                                 const rewards::RewardViewProvider& views) const {
  // The type is tested as well as the cast, so another reward that also has a value gets no coin
  // picture.
  const auto coins = reward->Type == RewardType::Coins ? std::dynamic_pointer_cast<IValueReward>(reward) : nullptr;
  segment.Configure(reward, views, coins ? IconOf(coins->Value) : nullptr);
}

// By the number of larger amounts on the ring, so that an amount which is not on it gets a picture as well.
const TemplateRef<GameObject>* ZarnelWheelView::IconOf(std::int64_t amount) const {
  if (!CoinIcons) return nullptr;
  // With 500, 100 and 50 on the ring, 100 has one larger amount and gets picture 1. An amount of
  // 70 is not on the ring, has two larger ones and gets picture 2, the same as 50.
  const auto larger = std::ranges::count_if(_rewardValues, [amount](std::int64_t each) { return each > amount; });
  return CoinIcons->GetIconTemplate(static_cast<std::size_t>(larger));
}

void ZarnelWheelView::InitiateTimedSpin() {
  if (!CanSpin) return;
  // The button is optional. Without it, the timeout alone starts the spin.
  if (SpinButton) SpinButton->Clicked += {this, &ZarnelWheelView::TriggerSpin};
  StartRoutine(SpinAfterTimeout());
}

Routine ZarnelWheelView::SpinAfterTimeout() {
  co_yield Wait::ForSeconds(SpinButtonTimeout);
  TriggerSpin();
}

void ZarnelWheelView::TriggerSpin() {
  // A click and the timeout can both arrive here. The exchange returns the old flag, so the first
  // one raises the event and later ones do nothing.
  if (!std::exchange(_spinTriggered, true)) OnSpinButtonClick();
}

void ZarnelWheelView::StartSpin() {
  // Only the outer ring gets a callback, so the end of the first spin is reported once for a wheel
  // with two rings as well.
  OuterMovement().StartSpinning({this, &ZarnelWheelView::OnInitialSpinComplete});
  if (_rings.IsTwoTier()) TwoTierInnerMovement->StartSpinning();
}

void ZarnelWheelView::SetTargetRewards(Rewards won) {
  // Stored before the targets are set, because the landing passes these prizes on.
  _collectedRewards = std::move(won);
  const auto wonBy = [this](std::size_t ring) {
    return ring < _collectedRewards.size() ? _collectedRewards[ring] : nullptr;
  };
  OuterMovement().SetTargetAngle(AngleOf(_rings.Outer, wonBy(0)), {this, &ZarnelWheelView::OnOuterTargetReached});
  if (!_rings.IsTwoTier()) return;
  TwoTierInnerMovement->SetTargetAngle(AngleOf(_rings.Inner, wonBy(1)), {this, &ZarnelWheelView::OnInnerTargetReached});
}

void ZarnelWheelView::OnOuterTargetReached() {
  _outerWheelTargetReached = true;
  FinishLanding();
}

void ZarnelWheelView::OnInnerTargetReached() {
  _innerWheelTargetReached = true;
  FinishLanding();
}

void ZarnelWheelView::FinishLanding() {
  // Two rings may land in either order: the first to arrive returns here, and the second goes on.
  // A wheel with one ring waits for the outer one only.
  if (!_outerWheelTargetReached || (_rings.IsTwoTier() && !_innerWheelTargetReached)) return;
  const auto& wheel = _rings.IsTwoTier() ? TwoTierWheel : SingleTierWheel;
  // The animator is optional, and the landing is announced with or without it.
  if (auto* const animator = wheel->Get<Animator>()) animator->SetBool(Claim, true);
  WheelTargetReached(_collectedRewards);
}

}  // namespace qs::zarnel
