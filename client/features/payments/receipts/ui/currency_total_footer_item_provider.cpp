/*
 * Picks one of three text templates by currency and creates a text from it under the given parent.
 * A currency that matches none gives null, and the receipt then shows no total.
 */
#include "client/features/payments/receipts/ui/currency_total_footer_item_provider.h"

#include "client/features/rewards/item_views/reward_increase_list_item.h"
#include "engine/scene/game_object.h"

template class qs::KnownData<qs::payments::CurrencyTotalFooterItemProvider>;

namespace qs::payments {

Text* CurrencyTotalFooterItemProvider::CreateCurrencyTotalFooterItem(std::string_view currency,
                                                                     GameObject& parent) const {
  const auto* original = rewards::ForCurrency(currency, CoinsTemplate, GemsTemplate, DiamondsTemplate);
  return original ? &original->Create(&parent) : nullptr;
}

}  // namespace qs::payments
