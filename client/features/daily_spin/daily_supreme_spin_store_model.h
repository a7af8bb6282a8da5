#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/event.h"
#include "base/promise.h"

namespace qs::errors {
class Error;
}
namespace qs::payments {
class StoreProduct;
}
namespace qs::store {
struct TransactionResult;
}

namespace qs::daily_spin {

// Sells the spin of the supreme wheel.
class IDailySupremeSpinStoreModel {
 public:
  virtual ~IDailySupremeSpinStoreModel() = default;

  Event<const std::shared_ptr<payments::StoreProduct>&> SupremeSpinWheelUpdated;
  Event<const store::TransactionResult&> PurchaseSuccess;
  Event<const errors::Error&> PurchasedFailed;  // also raised when the player cancels

  virtual bool CanPurchaseSupremeWheel() const = 0;
  // Nullopt without a product.
  virtual std::optional<std::string> ProductPrice() const = 0;
  virtual const std::string& ItemId() const = 0;
  // Exactly one of the two events follows.
  virtual void PurchaseProduct() = 0;
  virtual std::shared_ptr<IPromise<>> ReloadSupremeSpinCatalog() = 0;
};

}  // namespace qs::daily_spin
