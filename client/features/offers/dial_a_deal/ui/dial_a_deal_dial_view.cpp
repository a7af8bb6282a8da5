/*
 * Builds half a dial from the products, plays its opening and keeps the selected segment and the
 * coins in step. Initialize comes first and fills the segments and the products in the same order,
 * so that one index serves both. AnimateSegments then unlocks the segments, and a tap goes through
 * SelectSegment before the listeners hear of it.
 */
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_dial_view.h"

#include "api/payments/records.h"
#include "base/when_all.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/payments/store/store_product.h"
#include "engine/scene/game_object.h"

namespace qs::offers {

using utils::CurrencyFormatUtil;

void DialADealCoinsView::Setup(const DialADealProduct& product) {
  const auto& server = product.Product->Server();
  const std::int64_t oldAmount = server.OldGameAmount.value_or(0);
  CoinPileImage->SetSprite(CoinPiles->GetCoinPile(product.RelativeTier));
  CoinValue->SetText(CurrencyFormatUtil::Format(server.GameAmount, false));
  StrikeThroughCoinValue->SetText(CurrencyFormatUtil::Format(oldAmount, false));
  StrikeThroughCoinValue->Owner().SetActive(oldAmount > 0);
  CoinRewardAnimator->SetInteger(SegmentIndex, product.RelativeTier);
}

void DialADealDialView::Initialize(const std::vector<DialADealProduct>& products, int defaultIndex) {
  if (products.empty()) return;  // the store has lost the catalog while the screen was opening
  _products = products;
  // Five products get 36 degrees each, so the third starts at 72.
  const float angle = TotalAngle / static_cast<float>(products.size());
  for (const DialADealProduct& each : products) {
    const auto position = static_cast<int>(_segments.size());
    DialADealSegmentView& segment = SegmentTemplate.Create(&*SegmentsParent);
    segment.Setup({.Product = each,
                   .RewardViews = RewardViews,
                   .StartAngle = angle * static_cast<float>(position),
                   .AnglePerChild = angle,
                   .Position = position});
    segment.SegmentSelected += {this, &DialADealDialView::SegmentClicked};
    _segments.emplace_back(&segment);
  }
  Coins->Setup(_products.at(defaultIndex));
  _selectedSegment = defaultIndex;
}

Task<> DialADealDialView::AnimateSegments(CancellationToken token) {
  std::vector<Task<>> animations;
  for (std::size_t i = 0; i < _segments.size(); ++i) {
    // The last segment goes first: four segments of 0.5 seconds wait 1.5, 1, 0.5 and 0 seconds.
    const float delay = SegmentAnimationDuration * static_cast<float>(_segments.size() - 1 - i);
    animations.push_back(_segments[i]->AnimateSegment(SegmentAnimationDuration, delay, token));
  }
  co_await WhenAll(std::move(animations));
  // The screen may have closed or the deal ended during the wait, and then the segments stay
  // locked. In an empty dial there is nothing to select.
  if (token.IsCancelled() || _isExpired || _segments.empty()) co_return;
  for (const auto& each : _segments) each->SetInteractability(true);
  _segments.at(_selectedSegment)->SelectSegment();
}

void DialADealDialView::SegmentClicked(int index) {
  SelectSegment(index);
  SegmentChanged(index);
}

void DialADealDialView::SelectSegment(int index) {
  // Deselecting comes first, because the same segment may be tapped twice; the other way round it
  // would end up deselected.
  _segments.at(_selectedSegment)->DeselectSegment();
  _segments.at(index)->SelectSegment();
  _selectedSegment = index;
  Coins->Setup(_products.at(index));
}

void DialADealDialView::DealExpired() {
  // Keeps an opening that is still running from unlocking the segments when it ends.
  _isExpired = true;
  for (const auto& each : _segments) each->SegmentExpired();
  Coins->DealExpired();
}

}  // namespace qs::offers
