#pragma once

#include "client/features/topbar/single_currency_topbar_view.h"

namespace qs::daily_spin {

// The coin counter of the popup that hands out the coins.
class DailyRespinCoinsTopbarView final : public topbar::SingleCurrencyTopbarView, public topbar::ICoinsTopbarView {};

}  // namespace qs::daily_spin
