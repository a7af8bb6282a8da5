#pragma once

#include <exception>
#include <functional>
#include <memory>

#include "api/payments/forward.h"
#include "base/object.h"
#include "base/task.h"
#include "client/features/payments/payment_result.h"
#include "client/features/store/store_transaction_processor.h"

namespace qs::payments {
class IPaymentsService;
}

namespace qs::store {

// Turns the outcome of the payments service into one of the processor's three. A feature that sells its own products
// derives from this and starts the purchase in Buy.
class BaseTransactionProcessor : public Object, public IStoreTransactionProcessor {
 public:
  static constexpr int ReelVerticalSymbolCount = 3;
  static constexpr int MaximumUpsaleAwardsAllowed = 3;

  // Ignores a second call.
  void ProcessPayment() final;

 protected:
  using PurchaseTask = Task<std::shared_ptr<const payments::PaymentResult>>;

  BaseTransactionProcessor(payments::IPaymentsService& paymentsService,
                           std::shared_ptr<api::payments::IProduct> product)
      : _paymentsService(paymentsService), _product(std::move(product)) {}

  virtual PurchaseTask Buy() = 0;
  // Raises OnSuccess.
  virtual void OnPaymentSuccess(const payments::PaymentResult& result);

  payments::IPaymentsService& PaymentsService() const { return _paymentsService; }
  const std::shared_ptr<api::payments::IProduct>& Product() const { return _product; }

 private:
  Task<> Process();
  void OnPaymentFailed(const std::exception_ptr& exception);

  payments::IPaymentsService& _paymentsService;
  const std::shared_ptr<api::payments::IProduct> _product;
  bool _isStarted = false;
};

// Buys a product of a catalog that its feature has loaded itself.
class CatalogTransactionProcessor final : public BaseTransactionProcessor {
 public:
  // The last argument is called after a success, after the listeners.
  CatalogTransactionProcessor(payments::IPaymentsService& paymentsService,
                              std::shared_ptr<api::payments::IProduct> product,
                              std::shared_ptr<api::payments::ICatalog> catalog, std::function<void()> onSuccess)
      : BaseTransactionProcessor(paymentsService, std::move(product)),
        _catalog(std::move(catalog)),
        _onSuccess(std::move(onSuccess)) {}

 private:
  PurchaseTask Buy() override;
  void OnPaymentSuccess(const payments::PaymentResult& result) override;

  const std::shared_ptr<api::payments::ICatalog> _catalog;
  const std::function<void()> _onSuccess;
};

}  // namespace qs::store
