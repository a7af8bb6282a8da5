/*
 * Declares the presenter that writes the store's price into the purchase subview; the coin amounts
 * do not pass through it but reach the subview by its Configure method.
 */
#pragma once

#include <memory>

#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_purchase_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::payments {
class StoreProduct;
}

namespace qs::daily_spin {

class IDailySupremeSpinStoreModel;

class DailySupremeSpinWheelPurchasePresenter final : public views::BasePresenter<DailySupremeSpinWheelPurchaseSubView> {
 public:
  void Initialize() override;

 private:
  void OnSupremeSpinWheelUpdated(const std::shared_ptr<payments::StoreProduct>& product);

  IDailySupremeSpinStoreModel& _store = Inject<IDailySupremeSpinStoreModel>();
};

}  // namespace qs::daily_spin
