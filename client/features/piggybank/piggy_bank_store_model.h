#pragma once

#include <memory>
#include <string>

#include "api/piggy_banks/forward.h"
#include "base/ordered_map.h"
#include "base/promise.h"

namespace qs::payments {
class StoreProduct;
}
namespace qs::store {
class IStoreTransactionProcessor;
}

namespace qs::piggybank {

// The products that sell the player's piggy banks.
class IPiggyBankStoreModel {
 public:
  using Products = OrderedMap<std::string, std::shared_ptr<payments::StoreProduct>>;  // by product type

  virtual ~IPiggyBankStoreModel() = default;

  virtual const Products& StoreProductMap() const = 0;
  // The bundle sells several banks at once.
  virtual std::shared_ptr<IPromise<>> LoadStoreProducts(bool includeBundleCatalog = true) = 0;
  // Throws KeyNotFoundException if the product is not loaded.
  virtual std::shared_ptr<store::IStoreTransactionProcessor> GetStoreTransactionProcessor(
      const std::string& productType) = 0;
};

struct PiggyBankExtensions {
  // Throws ArgumentOutOfRangeException for an unknown type.
  static std::string ToProductType(api::piggy_banks::ContributionType contributionType);
};

}  // namespace qs::piggybank
