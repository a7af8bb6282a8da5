#pragma once

#include "client/features/store/base_transaction_processor.h"

namespace qs::crm {
class CrmAnalyticsModel;
struct CrmStoreProduct;
}  // namespace qs::crm
namespace qs::payments {
class StoreProduct;
}

namespace qs::store {

// Buys a product of the shop.
class DefaultTransactionProcessor final : public BaseTransactionProcessor {
 public:
  DefaultTransactionProcessor(payments::IPaymentsService& paymentsService,
                              std::shared_ptr<payments::StoreProduct> product);

 private:
  PurchaseTask Buy() override;

  const std::shared_ptr<payments::StoreProduct> _storeProduct;
};

// Buys a product that a CRM offers.
class CrmTransactionProcessor final : public BaseTransactionProcessor {
 public:
  CrmTransactionProcessor(payments::IPaymentsService& paymentsService,
                          std::shared_ptr<const crm::CrmStoreProduct> product, crm::CrmAnalyticsModel& analytics,
                          bool logPurchaseSuccess);

 private:
  PurchaseTask Buy() override;
  void OnPaymentSuccess(const payments::PaymentResult& result) override;

  const std::shared_ptr<const crm::CrmStoreProduct> _crmProduct;
  crm::CrmAnalyticsModel& _analytics;
  const bool _logPurchaseSuccess;
};

// Completes the purchases that were paid but not delivered, and reports one of them.
class ResumptionProcessor final : public Object, public IStoreTransactionProcessor {
 public:
  explicit ResumptionProcessor(payments::IPaymentsService& paymentsService) : _paymentsService(paymentsService) {}

  void ProcessPayment() override;

 private:
  Task<> Process();
  void OnResumed(const payments::ResumeResult& result);

  payments::IPaymentsService& _paymentsService;
  bool _isStarted = false;
};

}  // namespace qs::store
