#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <string>

#include "api/payments/forward.h"
#include "base/object.h"
#include "client/features/payments/payment_result.h"
#include "client/features/store/store_transaction_processor.h"

namespace qs::payments {
class IPaymentsService;
}

namespace qs::store {

// Turns the outcome of the payments service into one of the processor's three.
class BaseTransactionProcessor : public Object, public IStoreTransactionProcessor {
 public:
  static constexpr int ReelVerticalSymbolCount = 3;
  static constexpr int MaximumUpsaleAwardsAllowed = 3;

 protected:
  explicit BaseTransactionProcessor(payments::IPaymentsService& paymentsService) : _paymentsService(paymentsService) {}

  payments::IPaymentsService& PaymentsService() const { return _paymentsService; }

  virtual void OnPaymentSuccess(const payments::PaymentResult& result, const std::string& productType);
  // The product may be null.
  void OnPaymentFailed(const std::exception_ptr& exception, const std::shared_ptr<api::payments::IProduct>& product);

 private:
  payments::IPaymentsService& _paymentsService;
};

// Buys a piggy bank.
class PiggyBankTransactionProcessor final : public BaseTransactionProcessor {
 public:
  // The last argument is called after a success, after the listeners.
  PiggyBankTransactionProcessor(payments::IPaymentsService& paymentsService,
                                std::shared_ptr<api::payments::IProduct> product,
                                std::shared_ptr<api::payments::ICatalog> catalog, std::function<void()> onSuccess);

  void ProcessPayment() override;

 private:
  const std::shared_ptr<api::payments::IProduct> _product;
  const std::shared_ptr<api::payments::ICatalog> _catalog;
  const std::function<void()> _onSuccess;
};

}  // namespace qs::store
