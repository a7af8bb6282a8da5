/*
 * Fills the row of packs, the points and the progress bar, and decides which packs are on offer.
 * SetupView stores the offers, and SynchroniseView stores the balance, the trade time and whether
 * the player may choose, so that the tiles can be worked out again without new input when a
 * countdown ends. A click on a tile raises the spinner and goes on to the presenter.
 */
#include "client/features/collectables/trade/ui/collectables_trade_view.h"

#include <utility>

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/point_format_utils.h"
#include "client/core/utils/timing/time.h"

namespace qs::collectables {

void CollectablesTradeView::Initialize() {
  BaseClosableView::Initialize();
  OverlaySpinnerPanel->SetActive(false);
  InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
  for (const auto& item : TradeItemViews) {
    item->OnTrade += {this, &CollectablesTradeView::OnTradeClicked};
    item->TradeAvailableReset += {this, &CollectablesTradeView::SynchroniseTradeItemViews};
  }
}

void CollectablesTradeView::SetupView(std::vector<CollectablesTradeOffer> offers) {
  _offers = std::move(offers);
  // Offers beyond the last tile are cut from the end, so the dearest go.
  if (_offers.size() > TradeItemViews.size()) _offers.resize(TradeItemViews.size());
  for (std::size_t i = 0; i < _offers.size(); ++i) TradeItemViews[i]->SetupView(_offers[i], *PackViews);
  std::vector<const RectTransform*> items;
  for (const auto& item : TradeItemViews) items.push_back(&item->Rect());
  SegmentedProgress->SetupView(items);
}

void CollectablesTradeView::SynchroniseView(std::int64_t tradePoints, DateTime nextTradeTime, bool canChoose) {
  _tradePoints = tradePoints;
  _nextTradeTime = nextTradeTime;
  _canChoose = canChoose;
  TradePointsText->SetText(utils::TradePointFormatUtil::Format(tradePoints));
  SegmentedProgress->SetProgress(SegmentProgress());
  SynchroniseTradeItemViews();
}

void CollectablesTradeView::OnTradeClicked(const CollectablesTradeOffer& offer) {
  OverlaySpinnerPanel->SetActive(true);
  OnTrade(offer);
}

void CollectablesTradeView::SynchroniseTradeItemViews() {
  const bool isCooldownOver = _nextTradeTime <= _serverTime.Time().Now();
  bool isAnyEnabled = false;
  // Goes from the dearest down, so the first payable pack is the best one. With prices 10, 20 and
  // 50 and 30 points, 50 stays Default and 20 is Enabled; 10 is Enabled too if the player may
  // choose and the cooldown is over, otherwise Default. With 5 points, 10 is Disabled and the
  // others stay Default.
  for (std::size_t i = _offers.size(); i-- > 0;) {
    const bool hasEnoughBalance = _tradePoints >= _offers[i].Price;
    auto state = CollectablesTradeItemViewState::Default;
    if (hasEnoughBalance && (!isAnyEnabled || (_canChoose && isCooldownOver))) {
      state = CollectablesTradeItemViewState::Enabled;
      isAnyEnabled = true;
    } else if (i == 0 && !isAnyEnabled) {
      state = CollectablesTradeItemViewState::Disabled;
    }
    TradeItemViews[i]->SetItemStatus(state, hasEnoughBalance, _nextTradeTime);
  }
}

// From each price to the next.
std::vector<float> CollectablesTradeView::SegmentProgress() const {
  std::vector<float> progress;
  int from = 0;
  for (const auto& offer : _offers) {
    const bool isFull = _tradePoints >= offer.Price;
    // With prices 10, 20 and 50 and 30 points the results are 1, 1 and (30 - 20) / (50 - 20) =
    // 0.33. The division is reached only for a price above the balance, and from is a price
    // already paid for or 0, so the divisor is not zero.
    progress.push_back(isFull ? 1 : static_cast<float>(_tradePoints - from) / static_cast<float>(offer.Price - from));
    if (!isFull) break;
    from = offer.Price;
  }
  return progress;
}

}  // namespace qs::collectables
