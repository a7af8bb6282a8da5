#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/errors/error.h"
#include "client/core/wiring/model.h"
#include "client/features/store/transaction_result.h"

namespace qs::payments {
class IPaymentsService;
class StoreProduct;
}  // namespace qs::payments

namespace qs::store {

class IStoreModel;

// How a purchase ended. Both are absent if the player cancelled it.
struct PurchaseOutcome {
  std::shared_ptr<const TransactionResult> Bought;
  std::optional<errors::Error> Failure;
};

// A feature's own store. It is a virtual base, so that the feature's interface can extend it too.
class IGenericStoreModel {
 public:
  virtual ~IGenericStoreModel() = default;

  virtual bool IsPurchaseDisabled() const = 0;
  virtual Task<> LoadCatalogs(ProgressSink progress = {}, CancellationToken token = {}) = 0;
  // Exactly one of the callbacks follows. The caller covers the screen meanwhile.
  virtual void PurchaseProduct(std::shared_ptr<payments::StoreProduct> storeProduct,
                               Callback<std::shared_ptr<const TransactionResult>> onSuccess,
                               Callback<const errors::Error&> onFail, Action onCancel) = 0;
  // Catalog by catalog. A catalog that is not loaded adds nothing.
  virtual std::vector<std::shared_ptr<payments::StoreProduct>> GetStoreProducts() const = 0;
};

// Sells the products of some types of catalog. A feature derives from this and names them.
class GenericStoreModel : public Model, public virtual IGenericStoreModel {
 public:
  // Throws ArgumentException if there is no type.
  explicit GenericStoreModel(std::vector<std::string> catalogTypes);

  bool IsPurchaseDisabled() const override;
  Task<> LoadCatalogs(ProgressSink progress = {}, CancellationToken token = {}) override;
  void PurchaseProduct(std::shared_ptr<payments::StoreProduct> storeProduct,
                       Callback<std::shared_ptr<const TransactionResult>> onSuccess,
                       Callback<const errors::Error&> onFail, Action onCancel) override;
  std::vector<std::shared_ptr<payments::StoreProduct>> GetStoreProducts() const override;

  // The first product that grants this allocated item. Null if there is none, or if the id is empty.
  std::shared_ptr<payments::StoreProduct> GetStoreProduct(const std::string& allocatedItemId) const;
  // PurchaseProduct for coroutines. A null product fails: the catalog can change while a screen shows it.
  Task<PurchaseOutcome> Buy(std::shared_ptr<payments::StoreProduct> storeProduct);

 protected:
  IStoreModel& StoreModel() const { return _storeModel; }
  payments::IPaymentsService& PaymentsService() const { return _paymentsService; }

 private:
  IStoreModel& _storeModel = Inject<IStoreModel>();
  payments::IPaymentsService& _paymentsService = Inject<payments::IPaymentsService>();
  const std::vector<std::string> _catalogTypes;
};

}  // namespace qs::store
