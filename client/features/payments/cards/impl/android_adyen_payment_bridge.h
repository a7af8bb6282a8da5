#pragma once

#include <string>

#include "base/event.h"
#include "client/features/payments/cards/adyen_rest_client.h"
#include "engine/native/java_bridge.h"

namespace qs::payments {

// The card form of the device's Java layer. Raises its events on the main thread.
class AndroidAdyenPaymentBridge final : public Object {
 public:
  // Throws JavaException if the device lacks the form.
  AndroidAdyenPaymentBridge();

  // The form needs a call to the backend. Answer with a response or a failure of the same call.
  Event<const std::string&> OnPaymentsCallRequested;
  Event<const std::string&> OnDetailsCallRequested;
  Event<const std::string&> OnPaymentSuccess;  // with the payment service's answer
  Event<> OnPaymentFailure;
  Event<> OnPaymentCancelled;

  void SetLogLevel(int level) { _adyen.Call("setLogLevel", level); }
  void Initialise(AdyenEnvironment environment, const std::string& clientPublicKey, bool isStoringPaymentMethod);
  void Pay(int amountInMinorUnits, const std::string& currency, const std::string& paymentMethodsJson,
           const std::string& locale);

  // These answer the latest request.
  void SendPaymentsCallResponse(const std::string& response, bool isDismissingFlow);
  void SendPaymentsCallFailure(bool isDismissingFlow);
  void SendDetailsCallResponse(const std::string& response);
  void SendDetailsCallFailure(bool isDismissingFlow);

 private:
  JavaInterface AdyenCallback();

  const JavaObject _adyen;
  JavaObject _responseListener;
};

}  // namespace qs::payments
