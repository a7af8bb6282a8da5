/*
 * Draws one product on the dial: its bonus, its extra reward, and its selected or expired state.
 * Setup must run before AnimateSegment, since it hands over the angles and the tier, and it leaves
 * the button off until SetInteractability turns it on. A click selects the segment and then
 * reports its position; deselecting the others is left to the owner.
 */
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_segment_view.h"

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/format.h"
#include "base/when_all.h"
#include "client/core/utils/math_utils.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"
#include "engine/engine.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

template class qs::KnownComponent<qs::offers::DialADealSegmentRewardView>;

namespace qs::offers {

using effects::RadialSegment;

void DialADealSegmentRewardView::SetSelected(bool isSelected) {
  SelectedRewardText->Owner().SetActive(isSelected);
  UnSelectedRewardText->Owner().SetActive(!isSelected);
}

void DialADealSegmentAnimationManager::Initialize(const DialADealSegmentViewModel& model) {
  _startAngle = model.StartAngle;
  _anglePerChild = model.AnglePerChild;
  _isCheapest = model.Product.RelativeTier == 0;
  SegmentAnimator->SetInteger(TierNumber, model.Product.RelativeTier);
}

// With a start of 120 and an angle of 40, the sweep first grows from 0 to 160. Then it shrinks to
// 40 while the start moves from 0 to 120. Halfway, the start is 60 and the sweep 100, so the far
// edge stays at 160. Each phase takes the given seconds, and the lowest tier skips the second.
Task<> DialADealSegmentAnimationManager::AnimateSegment(float seconds, float delay, CancellationToken token) {
  if (delay > 0) co_await Delay(TimeSpan::FromSeconds(delay), token);
  Segment->SetStartAngle(0);
  Segment->SetSweepAngle(0);
  SegmentAnimator->SetTrigger(ShowSegment);
  const float farEdge = _startAngle + _anglePerChild;
  co_await AnimateAngle(&RadialSegment::SetSweepAngle, 0, farEdge, seconds, token);
  if (!_isCheapest) {
    co_await WhenAll({AnimateAngle(&RadialSegment::SetSweepAngle, farEdge, _anglePerChild, seconds, token),
                      AnimateAngle(&RadialSegment::SetStartAngle, 0, _startAngle, seconds, token)});
  }
  // Sets the exact angles, which also places the segment when seconds is 0 and the loops make no
  // step.
  Segment->SetStartAngle(_startAngle);
  Segment->SetSweepAngle(_anglePerChild);
}

Task<> DialADealSegmentAnimationManager::AnimateAngle(SetAngle set, float from, float to, float seconds,
                                                      CancellationToken token) {
  if (utils::MathUtils::IsNearly(from, to)) co_return;
  for (float timer = 0; timer < seconds;) {
    // Time is added before the angle is set, so the first step already moves, and the clamp stops
    // a long last frame from overshooting.
    timer += Engine::Current().Time().Delta;
    ((*Segment).*set)(Lerp(from, to, Clamp01(timer / seconds)));
    co_await EndOfFrame(token);
  }
}

void DialADealSegmentView::Setup(const DialADealSegmentViewModel& model) {
  _position = model.Position;
  Animations->Initialize(model);
  const auto percent = model.Product.Product->Server().CoinBonusAmountPercent;
  // A bonus of 25 gives +25% and the sprite, while a missing percentage leaves the number empty.
  const std::string bonus = Format(BonusPercentageFormat, percent ? std::to_string(*percent) : "");
  SelectedDealBonus->SetText(bonus);
  DeselectedDealBonus->SetText(bonus);
  ShowExtraReward(model);
  SetInteractability(false);
}

void DialADealSegmentView::ShowExtraReward(const DialADealSegmentViewModel& model) {
  const auto rewards = rewards::AwardExtensions::GetKnownRewards(model.Product.Product->Server().Awards);
  const auto extra = rewards.First([](const auto& each) { return each->Type != rewards::RewardType::Coins; });
  if (!extra) return;
  const GameObject* shown = nullptr;
  // A reward pack is tried first, and any other reward falls back to the general view.
  if (const auto* pack = model.RewardViews->SetRewardPack(extra, *RewardsParent)) {
    shown = &pack->Owner();
  } else if (auto* view = model.RewardViews->GetRewardInstance(extra, *RewardsParent)) {
    view->Configure(extra, nullptr);
    shown = &view->Transform().Owner();
  }
  if (!shown) return;
  _rewardView = shown->Get<DialADealSegmentRewardView>();
  // Must follow the filling of the view, because it copies the amount from the unselected text.
  if (_rewardView) _rewardView->CloneUnselectedValue();
}

Task<> DialADealSegmentView::AnimateSegment(float seconds, float delay, CancellationToken token) {
  return Animations->AnimateSegment(seconds, delay, std::move(token));
}

void DialADealSegmentView::SegmentClicked() {
  SelectSegment();
  SegmentSelected(_position);
}

void DialADealSegmentView::SelectSegment() {
  // A click on a selected segment changes nothing here, but SegmentClicked still reports it.
  if (_isSelected) return;
  SetSelected(true);
  Owner().MoveToEnd();  // the last sibling is drawn on top
}

void DialADealSegmentView::DeselectSegment() { SetSelected(false); }

void DialADealSegmentView::SetSelected(bool isSelected) {
  _isSelected = isSelected;
  if (_rewardView) _rewardView->SetSelected(isSelected);
  Animations->SetSelected(isSelected);
}

void DialADealSegmentView::SegmentExpired() {
  DeselectSegment();
  SetInteractability(false);
  Animations->SetExpired();
}

}  // namespace qs::offers
