#pragma once

#include "client/features/topbar/top_bar_currency_view.h"

namespace qs::rewards {

// The balances above the uncollected orbs.
class UncollectedOrbsTopBarCurrencyView final : public topbar::TopBarCurrencyView {};

}  // namespace qs::rewards
