#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/promise.h"

namespace qs::crm {
struct CrmStoreProduct;
}
namespace qs::errors {
class Error;
}
namespace qs::payments {
class StoreProduct;
}

namespace qs::store {

class IStoreProductProvider;
class IStoreTransactionProcessor;

// What can be bought, and the purchases under way.
class IStoreModel {
 public:
  virtual ~IStoreModel() = default;

  Event<> CatalogsLoaded;                     // all catalogs were loaded, and the product lists refreshed
  Event<const errors::Error&> ErrorHappened;  // loading all catalogs failed

  virtual Event<bool>& IsResumptionRequiredChanged() = 0;
  // Whether a purchase was left unfinished. Until it is resumed, nothing else can be bought.
  virtual bool IsResumptionRequired() const = 0;
  // Whether the player was already asked to finish the purchase. Clear it to have the player asked again.
  virtual bool ResumptionAttempted() const = 0;
  virtual void SetResumptionAttempted(bool isAttempted) = 0;

  // Whether the device refuses purchases.
  virtual bool IsPurchasesDisabled() const = 0;
  virtual IStoreProductProvider& ProductProvider() = 0;

  // Each attempt to buy something needs its own processor.
  virtual std::shared_ptr<IStoreTransactionProcessor> GetPurchaseProcessor(
      std::shared_ptr<payments::StoreProduct> product) = 0;
  virtual std::shared_ptr<IStoreTransactionProcessor> GetPurchaseProcessor(
      std::shared_ptr<const crm::CrmStoreProduct> product, bool logPurchaseSuccess) = 0;
  virtual std::shared_ptr<IStoreTransactionProcessor> GetResumptionProcessor() = 0;

  // Reloads some catalogs, without refreshing the product lists. While a purchase is running, the reload waits for its
  // end.
  virtual std::shared_ptr<IPromise<>> ReloadCatalog(std::vector<std::string> catalogTypes,
                                                    std::vector<std::string> tags = {}) = 0;
  virtual std::shared_ptr<IPromise<>> ReloadAllCatalogs() = 0;
  // The same without ErrorHappened, because the player has not asked for it.
  virtual void ReloadAllCatalogsInBackground() = 0;
  // Loads the catalogs for the first time. A failure is only logged.
  virtual void StartupAsync() = 0;
};

}  // namespace qs::store
