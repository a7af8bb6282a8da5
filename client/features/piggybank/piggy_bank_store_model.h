#pragma once

#include <memory>
#include <string>

#include "api/piggy_banks/forward.h"
#include "base/ordered_map.h"
#include "base/promise.h"
#include "client/features/piggybank/piggy_bank_model.h"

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

// The three names of what the player can buy. Each throws ArgumentOutOfRangeException for what has no such name.
struct PiggyBankExtensions {
  static std::string ToProductType(api::piggy_banks::ContributionType contributionType);
  static std::string ToProductType(PiggyBankType piggyBankType);
  static PiggyBankType ToPiggyBankType(const std::string& productType);
  static api::piggy_banks::ContributionType ToContributionType(PiggyBankType piggyBankType);  // not for the bundle
};

}  // namespace qs::piggybank
