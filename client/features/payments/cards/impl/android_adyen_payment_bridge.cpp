/*
 * Carries calls between C++ and the card form in Java. Calls to the form go out by method name;
 * its callbacks come in through an implemented interface, move to the main thread and raise the
 * matching event. A request from the form brings a listener, which is kept so that a later Send
 * call can hand it the backend's answer.
 */
#include "client/features/payments/cards/impl/android_adyen_payment_bridge.h"

#include "base/main_thread.h"
#include "client/core/device/java_calls.h"

namespace qs::payments {
namespace {

// Java calls on threads of its own, and may do so after the bridge is destroyed.
auto OnMainThread(Callback<const JavaArguments&> handler) {
  // Both are copied into the posted task, since it may run after the Java call has returned, and
  // the handler is needed again for the next call.
  return [handler = std::move(handler)](const JavaArguments& arguments) {
    MainThread::Run([handler, arguments] { handler(arguments); });
  };
}

}  // namespace

// The events are declared before _adyen, so they exist when AdyenCallback refers to them here.
// Moving them below it would break that.
AndroidAdyenPaymentBridge::AndroidAdyenPaymentBridge()
    : _adyen([this] {
        IJavaBridge& java = qs::Platform::Get<IJavaBridge>();
        return java.New("com.orvane.android.adyen.core.Adyen", java.Implement(AdyenCallback()));
      }()) {}

JavaInterface AndroidAdyenPaymentBridge::AdyenCallback() {
  const auto request = [this](Event<const std::string&>& requested) {
    return OnMainThread({this, [this, &requested](const JavaArguments& arguments) {
                           // Stored before the event is raised, because a subscriber may answer at
                           // once and the answer goes to this listener.
                           _responseListener = arguments.at(1).As<JavaObject>();
                           requested(arguments.at(0).As<std::string>());
                         }});
  };
  return {.Name = "com.orvane.android.adyen.core.AdyenCallback",
          .Methods = {
              {"onPaymentsCallRequested", request(OnPaymentsCallRequested)},
              {"onDetailsCallRequested", request(OnDetailsCallRequested)},
              {"onPaymentSuccess", OnMainThread({this,
                                                 [this](const JavaArguments& arguments) {
                                                   OnPaymentSuccess(arguments.at(0).As<std::string>());
                                                 }})},
              {"onPaymentFailure", OnMainThread({this, [this](const JavaArguments&) { OnPaymentFailure(); }})},
              {"onPaymentCancelled", OnMainThread({this, [this](const JavaArguments&) { OnPaymentCancelled(); }})},
          }};
}

void AndroidAdyenPaymentBridge::Initialise(AdyenEnvironment environment, const std::string& clientPublicKey,
                                           bool isStoringPaymentMethod) {
  // The environment crosses as its number, so Australia arrives as 3. Renumbering the enum would
  // change what Java gets.
  _adyen.Call("initialise", static_cast<int>(environment), clientPublicKey, isStoringPaymentMethod);
}

void AndroidAdyenPaymentBridge::Pay(int amountInMinorUnits, const std::string& currency,
                                    const std::string& paymentMethodsJson, const std::string& locale) {
  _adyen.Call("pay", device::AndroidComponentsProvider::CurrentActivity(), paymentMethodsJson, amountInMinorUnits,
              currency, locale, true);
}

void AndroidAdyenPaymentBridge::SendPaymentsCallResponse(const std::string& response, bool isDismissingFlow) {
  // Empty until the first request, in which case the answer is dropped. An answer does not clear
  // the listener; it stays until the next request replaces it.
  if (_responseListener) _responseListener.Call("onPaymentsCallResponseReceived", response, isDismissingFlow);
}

void AndroidAdyenPaymentBridge::SendPaymentsCallFailure(bool isDismissingFlow) {
  if (_responseListener) _responseListener.Call("onPaymentsCallFailure", isDismissingFlow);
}

void AndroidAdyenPaymentBridge::SendDetailsCallResponse(const std::string& response) {
  if (_responseListener) _responseListener.Call("onDetailsCallResponseReceived", response);
}

void AndroidAdyenPaymentBridge::SendDetailsCallFailure(bool isDismissingFlow) {
  if (_responseListener) _responseListener.Call("onDetailsCallFailure", isDismissingFlow);
}

}  // namespace qs::payments
