#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/completion_source.h"
#include "client/features/payments/cards/adyen_rest_client.h"
#include "client/features/payments/cards/impl/android_adyen_payment_bridge.h"

namespace qs::payments {

struct AdyenTransaction {
  std::string PspReference;  // "-1" if the payment service sent none
};

// The player cancelled a payment.
class AdyenCancelException : public ExceptionOf<AdyenCancelException> {
  using ExceptionOf::ExceptionOf;
};

// Card payments, one at a time. Connects the native card form with the backend.
class Adyen final : public Object {
 public:
  Adyen(std::shared_ptr<AndroidAdyenPaymentBridge> bridge, std::shared_ptr<IAdyenRestClient> restClient);

  void SetLogLevel(int level) { _bridge->SetLogLevel(level); }
  // Callers that come while it runs share the run.
  Task<> Initialise();
  // Fails while another payment runs: sharing that one would sell this product for the other's price.
  Task<AdyenTransaction> Pay(int amountInMinorUnits, std::string currency);

 private:
  using Payment = std::optional<CompletionSource<AdyenTransaction>>;
  struct BackendCall {
    const char* Name;
    Task<AdyenResponse> (IAdyenRestClient::*Send)(std::string);
    void (*Respond)(AndroidAdyenPaymentBridge& bridge, const std::string& answer);
    void (*Refuse)(AndroidAdyenPaymentBridge& bridge);
  };
  static const BackendCall kPayments, kPaymentsDetails;

  Task<> StartComponent();
  Task<> StartPayment(int amountInMinorUnits, std::string currency);
  // Makes a backend call for the form.
  Task<> Relay(BackendCall call, std::string json);
  // Returns the body of a valid answer.
  Task<std::string> Receive(const char* call, Task<AdyenResponse> request);
  static void Fail(const Payment& payment, std::exception_ptr failure);

  const std::shared_ptr<AndroidAdyenPaymentBridge> _bridge;
  const std::shared_ptr<IAdyenRestClient> _restClient;
  std::optional<Task<>> _initialisation;
  bool _isInitialised = false;
  Payment _payment;  // the latest
};

}  // namespace qs::payments
