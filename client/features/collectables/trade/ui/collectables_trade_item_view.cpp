/*
 * The pack on the trade screen and its button with price or cooldown. The item passes the balance
 * and next trade time down to the button, which refreshes itself on updates while a cooldown runs.
 * Presses and the end of a cooldown travel the other way as events, and the item adds its offer to
 * a press.
 */
#include "client/features/collectables/trade/ui/collectables_trade_item_view.h"

#include <utility>

#include "base/format.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/domain/box_tier.h"
#include "client/gui/widgets/timer_extensions.h"

namespace qs::collectables {

void CollectablesTradeItemButtonView::SetupView(bool hasEnoughBalance, DateTime nextTradeTime) {
  _hasEnoughBalance = hasEnoughBalance;
  _nextTradeTime = nextTradeTime;
  Synchronise();
}

void CollectablesTradeItemButtonView::OnUpdate(float) {
  if (!_isCountingDown) return;
  // Raised before Synchronise() clears the flag, so it comes once per countdown. A listener may
  // set a new time here, as Synchronise() reads it afresh.
  if (TimeLeft() <= TimeSpan()) TradeAvailableReset();
  Synchronise();
}

void CollectablesTradeItemButtonView::OnClicked() {
  // Blocks a second press at once. Doing it before the event lets a handler enable the button
  // again through SetupView(), which is needed because updates do nothing without a cooldown.
  TradeButton->Interactable = false;
  Pressed();
}

void CollectablesTradeItemButtonView::Synchronise() {
  const TimeSpan left = TimeLeft();
  // Exactly zero counts as over, just as in OnUpdate().
  _isCountingDown = left > TimeSpan();
  AmountTextContainer->SetActive(!_isCountingDown);
  CooldownTextContainer->SetActive(_isCountingDown);
  TradeButton->Interactable = _hasEnoughBalance && !_isCountingDown;
  if (!_isCountingDown) return;
  std::string text;
  widgets::TimerExtensions::SetFormattedTimer(text, left, *TimerFormat);
  CooldownText->SetText(text);
}

TimeSpan CollectablesTradeItemButtonView::TimeLeft() const { return _nextTradeTime - _serverTime.Time().Now(); }

void CollectablesTradeItemView::OnCreated() {
  // The offer is read at the time of the press, so a later SetupView() takes effect without
  // subscribing again.
  TradeButton->Pressed += {this, [this] { OnTrade(_offer); }};
  TradeButton->TradeAvailableReset += {this, [this] { TradeAvailableReset(); }};
}

void CollectablesTradeItemView::SetupView(CollectablesTradeOffer offer,
                                          const CollectablesTradingPackItemViewProvider& packs) {
  // The parameter has been moved from after this, so the lines below use _offer.
  _offer = std::move(offer);
  packs.Create(*_offer.Pack, *PackContainer);
  for (const auto& text : TradeAmountTexts) text->SetText(Format("{0:N0}", _offer.Price));
}

void CollectablesTradeItemView::SetItemStatus(CollectablesTradeItemViewState state, bool hasEnoughBalance,
                                              DateTime nextTradeTime) {
  for (const auto& each : ItemViewStateObjects) {
    // Objects of all other states are switched off. A state without a group leaves nothing shown.
    for (const auto& object : each->Objects) object->SetActive(each->State == state);
  }
  TradeButton->SetupView(hasEnoughBalance, nextTradeTime);
  if (state == CollectablesTradeItemViewState::Disabled) TradeButton->SetTradeButtonVisibility(true);
  // Plays again on each call with Enabled, even if the state has not changed.
  if (state == CollectablesTradeItemViewState::Enabled) EnabledAnimation->Play();
}

}  // namespace qs::collectables
