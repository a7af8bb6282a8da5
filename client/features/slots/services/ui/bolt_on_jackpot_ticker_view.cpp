/*
 * Switches the ticker's owner object on and off and writes a value, formatted as currency, into
 * its text.
 */
#include "client/features/slots/services/ui/bolt_on_jackpot_ticker_view.h"

#include "client/core/utils/currency_format_util.h"

namespace qs::slots {

void BoltOnJackpotTickerView::SetVisibleState(bool isVisible) { Owner().SetActive(isVisible); }

void BoltOnJackpotTickerView::SetTickerValue(std::int64_t value) {
  TickerValue->SetText(utils::CurrencyFormatUtil::Format(value, false));
}

}  // namespace qs::slots
