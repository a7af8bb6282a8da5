/*
 * Shows the price of the supreme spin, first from the store model's current value and then from
 * each product update.
 */
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_purchase_presenter.h"

#include "client/features/daily_spin/daily_supreme_spin_store_model.h"
#include "client/features/store/store_product_extensions.h"

namespace qs::daily_spin {

void DailySupremeSpinWheelPurchasePresenter::Initialize() {
  // The price may not be known yet; the fallback text then stands until an update brings a
  // product.
  View().SetPrice(_store.ProductPrice().value_or(""));
  _store.SupremeSpinWheelUpdated += {this, &DailySupremeSpinWheelPurchasePresenter::OnSupremeSpinWheelUpdated};
}

void DailySupremeSpinWheelPurchasePresenter::OnSupremeSpinWheelUpdated(
    const std::shared_ptr<payments::StoreProduct>& product) {
  View().SetPrice(store::StoreProductExtensions::GetLocalizedPrice(*product));
}

}  // namespace qs::daily_spin
