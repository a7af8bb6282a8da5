/*
 * Takes a copy of the unseen payments and leads the player through them one at a time. A press on
 * the collect button marks the current receipt as seen, collects its rewards and moves the index
 * on. The view then hides the old page and raises ViewHidden, which brings control back to
 * UpdateView to fill in the next receipt or close the popup.
 */
#include "client/features/payments/receipts/ui/payment_receipts_popup_presenter.h"

#include <algorithm>
#include <utility>

#include "api/payments/records.h"
#include "base/promise_bridge.h"
#include "client/core/analytics/analytics_source_location.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/localisation/language_selector_model.h"
#include "client/features/payments/receipts/payment_receipts_analytics_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/loading_process.h"

namespace qs::payments {

using wallet::CurrencyType;

void PaymentReceiptsPopupPresenter::Initialize() {
  IgnoreBackButton = true;
  View().CollectButtonPressed += {this, &PaymentReceiptsPopupPresenter::OnCollectButtonPressed};
  View().ViewHidden += {this, &PaymentReceiptsPopupPresenter::UpdateView};
  _payments = _receipts.UnseenPayments();
  _wallets.SynchroniseDisplayBalance({CurrencyType::Coins, CurrencyType::Gems, CurrencyType::Diamonds}, true);
  _analytics.LogPaymentReceiptOpened(Location());
  const bool hasItems = std::ranges::any_of(_payments, [](const auto& each) {
    return rewards::AwardExtensions::HasType(each->Awards, rewards::AwardType::AllocatedItem);
  });
  if (hasItems) _allocatedItems.UpdateAllocatedItems();
  UpdateView();
}

void PaymentReceiptsPopupPresenter::Dispose() { _analytics.LogPaymentReceiptClosed(Location()); }

// The list can become empty while the popup waits for another one to close. Initialize is too early to leave.
void PaymentReceiptsPopupPresenter::OnTransitionInFinished() {
  if (_payments.empty()) View().GoToEnd();
}

void PaymentReceiptsPopupPresenter::UpdateView() {
  // After the last receipt the index equals the size, so the hidden event that follows GoToEnd
  // closes the popup here.
  if (_receiptIndex >= _payments.size()) return CloseView();
  // The index counts from 0 and the page from 1: index 0 of 3 payments is shown as page 1 of 3.
  View().UpdateView(*_payments[_receiptIndex], _language.LanguageCode(), static_cast<int>(_receiptIndex) + 1,
                    static_cast<int>(_payments.size()));
}

Task<> PaymentReceiptsPopupPresenter::CollectRewards(CancellationToken token) {
  try {
    // The page turns only if this succeeds. After a failure the index still points to the same
    // receipt.
    co_await MarkAsSeenAndCollect(_payments.at(_receiptIndex)->TransactionId, token);
    TurnPage();
  } catch (...) {
    // A cancelled task ends quietly, whatever was thrown, with no error report and no restart.
    if (token.IsCancelled()) co_return;
    const auto error = errors::AppChargeError::AppChargeUpdateUnseenPaymentFailed();
    _errors.Report(error.CloneWithException(std::current_exception()), _restarts.RestartAction());
  }
}

// Marks the receipt first, so that it is not shown again for rewards that are already paid.
Task<> PaymentReceiptsPopupPresenter::MarkAsSeenAndCollect(std::string transactionId, CancellationToken token) {
  rewards::UncollectedRewardsCollectionResult collected;
  {
    // The block ends the loading process before the reveal starts, and also when a step throws.
    const views::LoadingProcess loading(_interactions, false);
    co_await _receipts.UpdatePaymentAsSeen(transactionId);
    // The call above does not take the token, so cancellation is checked here, before the
    // collection starts.
    token.ThrowIfCancelled();
    collected = co_await ToTask(_collection.RefreshAndCollectRewardsByLinkedId(transactionId, false), token);
  }
  if (collected.IsRewardPackPayloadAvailable()) _reveal.Execute(collected.Payload, {.OpenOnPopupsUpper = true});
}

void PaymentReceiptsPopupPresenter::TurnPage() {
  // The last receipt is not logged as closed here, because Dispose does that. For the others the
  // closed and opened events are logged as a pair around the page turn.
  if (++_receiptIndex >= _payments.size()) return View().GoToEnd();
  _analytics.LogPaymentReceiptClosed(Location());
  View().GoToNextPage();
  _analytics.LogPaymentReceiptOpened(Location());
}

const char* PaymentReceiptsPopupPresenter::Location() const {
  return _gameSession.IsActive() ? "slot" : analytics::AnalyticsSourceLocation::LobbyLowerCase;
}

}  // namespace qs::payments
