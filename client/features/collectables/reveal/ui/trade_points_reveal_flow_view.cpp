/*
 * Announces gains of trade points one at a time. AddTradePoints queues a gain, AnnounceNextGain
 * shows it, CountGain starts the counter after a delay, and OnCounted moves on to the next, so the
 * chain depends on the counter reporting its end.
 */
#include "client/features/collectables/reveal/ui/trade_points_reveal_flow_view.h"

#include "base/format.h"
#include "client/core/utils/timing/timer.h"

namespace qs::collectables {

void TradePointsRevealFlowView::OnCreated() {
  Counter->AnimationFinished += {this, &TradePointsRevealFlowView::OnCounted};
}

void TradePointsRevealFlowView::SetTradePoints(std::int64_t points, bool isShown) {
  Group->SetActive(isShown);
  Counter->InitializeWithFormat(points);
}

void TradePointsRevealFlowView::AddTradePoints(std::int64_t points) {
  // While the group is hidden a gain is dropped, not kept for later.
  if (!Group->IsActive()) return;
  _gains.push_back(points);
  // The flag stays set until the counter has finished, so after gains of 10 and 5 the +5 appears
  // only when the 10 is counted.
  if (!_isPlayingAnimation) AnnounceNextGain();
}

void TradePointsRevealFlowView::AnnounceNextGain() {
  _isPlayingAnimation = true;
  AddTradePointsText->SetText(Format("+{0}", _gains.front()));
  GainAnimator->SetTrigger("in");
  utils::SetTimeout(*this, {this, &TradePointsRevealFlowView::CountGain}, AnimationTime);
}

void TradePointsRevealFlowView::CountGain() {
  const std::int64_t gain = _gains.front();
  _gains.pop_front();
  GainAnimator->SetTrigger("out");
  Counter->IncrementBy(gain);
}

void TradePointsRevealFlowView::OnCounted() {
  _isPlayingAnimation = false;
  if (!_gains.empty()) AnnounceNextGain();
}

}  // namespace qs::collectables
