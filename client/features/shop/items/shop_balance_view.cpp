/*
 * Passes balances to the counting text, and ends the count at once when the view or a parent is
 * inactive.
 */
#include "client/features/shop/items/shop_balance_view.h"

#include "engine/scene/game_object.h"

namespace qs::shop {

void ShopBalanceView::SetInitialCurrency(std::int64_t amount) { BalanceText->InitializeWithFormat(amount); }

void ShopBalanceView::SetCurrency(std::int64_t amount) {
  BalanceText->IncrementTo(amount);
  if (!Owner().IsActiveInHierarchy()) BalanceText->FinishAnimation();
}

}  // namespace qs::shop
