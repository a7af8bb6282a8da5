/*
 * Writes the two coin balances of the payment popup as formatted currency, each into its own text.
 */
#include "client/features/store/payment_flow/ui/payment_complete_view.h"

#include "client/core/utils/currency_format_util.h"

namespace qs::store {

void PaymentCompleteRegularView::Configure(std::int64_t coinBalance, std::int64_t coinBalanceAfterPurchase) {
  CoinsPurchased->SetText(utils::CurrencyFormatUtil::Format(coinBalance, false));
  NewCoinBalance->SetText(utils::CurrencyFormatUtil::Format(coinBalanceAfterPurchase, false));
}

}  // namespace qs::store
