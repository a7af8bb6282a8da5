#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/task.h"
#include "client/features/store/transaction_result.h"

namespace qs::errors {
class Error;
}

namespace qs::missions {

// The store's product that pays for the progress pack.
class IMissionProgressPackStoreModel {
 public:
  virtual ~IMissionProgressPackStoreModel() = default;

  virtual bool IsProductInitialized() const = 0;
  virtual std::string ProductPrice() const = 0;  // empty without a product
  // Does not pick the product; call LoadProductFromCatalog afterwards.
  virtual Task<> ReloadCatalog() = 0;
  virtual void LoadProductFromCatalog() = 0;
  // Exactly one of the functions is called. Without a product, the purchase fails.
  virtual void PurchaseProduct(std::function<void(std::shared_ptr<const store::TransactionResult>)> onSuccess,
                               std::function<void(const errors::Error&)> onFailed,
                               std::function<void()> onCancelled) = 0;
};

}  // namespace qs::missions
