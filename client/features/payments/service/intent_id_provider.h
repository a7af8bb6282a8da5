#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/features/payments/ledger/ledger.h"

namespace qs::payments {

class StoreProduct;

// Holds the purchase in progress, so that its receipt is sent with the right product and intent.
class IIntentIdProvider {
 public:
  virtual ~IIntentIdProvider() = default;

  // Null when nothing is being bought.
  virtual std::shared_ptr<StoreProduct> IntentProduct() const = 0;
  virtual void SetIntentProduct(std::shared_ptr<StoreProduct> product) = 0;

  // The last id that was set. It remains after the purchase.
  virtual std::optional<std::string> GetIntentId() const = 0;
  // Throws InvalidOperationException if the id is absent, and keeps the earlier one.
  virtual void SetIntentId(const std::optional<std::string>& id) = 0;

  // What the ledger has to know of the purchase in progress when the store is asked for the payment. It belongs to the
  // account that was signed in when it began.
  virtual LedgerEntry Entry() const = 0;
};

}  // namespace qs::payments
