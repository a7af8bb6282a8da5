#pragma once

#include <cstdint>

#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/scene/fields.h"

namespace qs::shop {

// A part of the shop with the player's balance.
class ShopBalanceView : public Component {
 public:
  Ref<widgets::BaseIncrementalCurrencyComponent> BalanceText{"BalanceText"};

  void SetInitialCurrency(std::int64_t amount);
  // Counts to the amount, or shows it at once while the view is hidden.
  void SetCurrency(std::int64_t amount);
};

}  // namespace qs::shop
