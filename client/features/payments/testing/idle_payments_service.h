/*
 * Lets a test construct code that depends on the payments service without scripting any payments.
 * The event accessors return working events and the two state queries answer false, so the code
 * under test can subscribe and check the state. The remaining calls end in Refuse, which makes an
 * unexpected payment call fail with an exception.
 */
#pragma once

#include "base/exception.h"
#include "client/features/payments/payments_service.h"

namespace qs::payments {

// A payments service that is not used. A test overrides what it needs; everything else throws.
class IdlePaymentsService : public IPaymentsService {
 public:
  Event<const std::string&>& PaymentPending() override { return _paymentPending; }
  Event<const std::string&>& OnPaymentFailed() override { return _paymentFailed; }
  Event<bool>& ResumptionRequiredChanged() override { return _resumptionRequiredChanged; }
  IStoreReader& StoreReader() override { Refuse(); }
  bool IsResumptionRequired() const override { return false; }
  bool IsInitializing() const override { return false; }
  void SetInactivePurchaseLifespan(std::optional<TimeSpan>) override { Refuse(); }
  // This is a plain function and not a coroutine, so the exception leaves the call itself and does
  // not wait in a task until someone awaits it.
  Task<> InitializeAsync(Texts, Texts, CancellationToken) override { Refuse(); }
  Task<std::shared_ptr<api::payments::ICatalogData>> ReloadCatalogsAsync(Texts, Texts, CancellationToken) override {
    Refuse();
  }
  Task<> LoadCatalogAsync(std::shared_ptr<api::payments::ICatalogData>, std::optional<std::string>, Texts,
                          CancellationToken) override {
    Refuse();
  }
  Task<std::shared_ptr<const PaymentResult>> PurchaseProductAsync(std::shared_ptr<StoreProduct>,
                                                                  OrderedMap<std::string, std::string>,
                                                                  CancellationToken) override {
    Refuse();
  }
  Task<std::shared_ptr<const PaymentResult>> PurchaseProductAsync(std::shared_ptr<api::payments::IProduct>,
                                                                  std::shared_ptr<api::payments::ICatalog>,
                                                                  std::shared_ptr<api::payments::ICatalog>, std::string,
                                                                  CancellationToken) override {
    Refuse();
  }
  Task<std::shared_ptr<const ResumeResult>> ResumeAsync(CancellationToken) override { Refuse(); }
  Task<> ResyncAsync() override { Refuse(); }
  Task<std::shared_ptr<api::payments::IUnseenPaymentsResponse>> GetUnseenPayments(CancellationToken) override {
    Refuse();
  }
  Task<> UpdateUnseenPayments(Texts, CancellationToken) override { Refuse(); }

 private:
  // The noreturn attribute tells the compiler that overrides with a result need no return
  // statement after this call.
  [[noreturn]] static void Refuse() { throw InvalidOperationException("The test did not expect this payment call"); }

  // The accessors return references to these events, so subscribers must not use them after the
  // service is gone.
  Event<const std::string&> _paymentPending;
  Event<const std::string&> _paymentFailed;
  Event<bool> _resumptionRequiredChanged;
};

}  // namespace qs::payments
