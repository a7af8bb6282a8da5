#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/piggybank/piggy_bank_store_model.h"

namespace qs::api::payments {
class IPaymentsApi;
}
namespace qs::payments {
class IPaymentsService;
}

namespace qs::piggybank {

class PiggyBanksData;

// The banks come with catalogs of their own. Only that of the bundle is fetched.
class PiggyBankStoreModel final : public Model, public IPiggyBankStoreModel {
 public:
  void Reset() override;

  const Products& StoreProductMap() const override { return _products; }
  std::shared_ptr<IPromise<>> LoadStoreProducts(bool includeBundleCatalog) override;
  std::shared_ptr<store::IStoreTransactionProcessor> GetStoreTransactionProcessor(
      const std::string& productType) override;

 private:
  using Catalogs = std::vector<std::shared_ptr<api::payments::ICatalog>>;

  Task<> Load(bool includeBundleCatalog);
  void FindProducts();
  // The one that sells this product, or null.
  std::shared_ptr<api::payments::ICatalog> FindCatalog(const std::string& productType) const;

  api::payments::IPaymentsApi& _api = Inject<api::payments::IPaymentsApi>();
  payments::IPaymentsService& _payments = Inject<payments::IPaymentsService>();
  PiggyBanksData& _banks = Inject<PiggyBanksData>();
  Catalogs _catalogs;
  Products _products;
  CancellationSource _run;  // until the next soft restart
};

}  // namespace qs::piggybank
