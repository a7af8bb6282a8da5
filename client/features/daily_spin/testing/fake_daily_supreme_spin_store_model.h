#pragma once

#include "base/promise_utils.h"
#include "client/features/daily_spin/daily_supreme_spin_store_model.h"

namespace qs::daily_spin {

// At first it has a product. The test ends each purchase by raising PurchaseSuccess or PurchasedFailed.
class FakeDailySupremeSpinStoreModel : public IDailySupremeSpinStoreModel {
 public:
  std::optional<std::string> Price = "$4.99";  // nullopt if there is no product
  int PurchaseCount = 0;
  std::shared_ptr<Promise<>> Reload;  // what the next reload returns; if null, it succeeds at once

  bool CanPurchaseSupremeWheel() const override { return Price.has_value(); }
  std::optional<std::string> ProductPrice() const override { return Price; }
  const std::string& ItemId() const override { return _itemId; }
  void PurchaseProduct() override { ++PurchaseCount; }
  std::shared_ptr<IPromise<>> ReloadSupremeSpinCatalog() override { return Reload ? Reload : FulfilledPromise(); }

 private:
  const std::string _itemId = "premium_wheel_1";
};

}  // namespace qs::daily_spin
