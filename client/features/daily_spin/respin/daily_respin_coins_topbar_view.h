#pragma once

#include "client/features/topbar/single_currency_topbar_view.h"

namespace qs::daily_spin {

// The coin counter of the wheel's popup. The coins of a respin are credited when it is bought, but counted here only
// when they are collected.
class DailyRespinCoinsTopbarView final : public topbar::SingleCurrencyTopbarView, public topbar::ICoinsTopbarView {};

}  // namespace qs::daily_spin
