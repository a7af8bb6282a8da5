/*
 * Takes card payments by carrying messages between the payment form, reached through the Android
 * bridge, and the backend, reached through the REST client. Initialise has to succeed before Pay.
 * Pay fetches the payment methods and opens the form; the form then raises events whose requests
 * Relay sends to the backend, and a success, failure or cancel event settles the payment. One
 * payment runs at a time in _payment, and each coroutine keeps its own copy to know which one it
 * serves.
 */
#include "client/features/payments/cards/impl/adyen.h"

#include <utility>

#include "base/json.h"
#include "base/log/log.h"
#include "base/scope_guard.h"

namespace qs::payments {
namespace {

// The payment has already succeeded when this runs, so an answer that is unreadable or has no
// reference gives "-1" instead of an error.
AdyenTransaction ParseAdyenTransaction(const std::string& answer) {
  std::string reference;
  try {
    reference = Json::Parse(answer)["pspReference"].Or("");
  } catch (const JsonException&) {
  }
  return {reference.empty() ? "-1" : reference};
}

}  // namespace

// The two tables hold what differs between the backend calls, so that Relay can handle both.
const Adyen::BackendCall Adyen::kPayments = {
    .Name = "Payments",
    .Send = &IAdyenRestClient::Payments,
    .Respond = [](AndroidAdyenPaymentBridge& bridge,
                  const std::string& answer) { bridge.SendPaymentsCallResponse(answer, true); },
    .Refuse = [](AndroidAdyenPaymentBridge& bridge) { bridge.SendPaymentsCallFailure(true); },
};
const Adyen::BackendCall Adyen::kPaymentsDetails = {
    .Name = "PaymentsDetails",
    .Send = &IAdyenRestClient::PaymentsDetails,
    .Respond = [](AndroidAdyenPaymentBridge& bridge,
                  const std::string& answer) { bridge.SendDetailsCallResponse(answer); },
    .Refuse = [](AndroidAdyenPaymentBridge& bridge) { bridge.SendDetailsCallFailure(true); },
};

Adyen::Adyen(std::shared_ptr<AndroidAdyenPaymentBridge> bridge, std::shared_ptr<IAdyenRestClient> restClient)
    : _bridge(std::move(bridge)), _restClient(std::move(restClient)) {
  _bridge->OnPaymentsCallRequested += {this, [this](const std::string& json) { Spawn(Relay(kPayments, json)); }};
  _bridge->OnDetailsCallRequested +=
      {this, [this](const std::string& state) { Spawn(Relay(kPaymentsDetails, state)); }};
  _bridge->OnPaymentSuccess += {this, [this](const std::string& answer) {
                                  // Does nothing if no payment was started or if it is already
                                  // settled.
                                  if (_payment) _payment->TrySetResult(ParseAdyenTransaction(answer));
                                }};
  _bridge->OnPaymentFailure +=
      {this, [this] { Fail(_payment, std::make_exception_ptr(Exception("The card payment failed"))); }};
  _bridge->OnPaymentCancelled +=
      {this, [this] { Fail(_payment, std::make_exception_ptr(AdyenCancelException("Payment cancelled by user"))); }};
}

Task<> Adyen::Initialise() {
  // Callers that arrive during a running initialisation share it. A finished one is started again,
  // which allows a retry after a failure.
  if (!_initialisation || _initialisation->IsDone()) _initialisation = StartComponent();
  return *_initialisation;
}

Task<> Adyen::StartComponent() {
  try {
    const AdyenSettings settings = co_await _restClient->GetAdyenSettings();
    _bridge->Initialise(settings.Environment, settings.ClientKey, settings.TokenisationEnabled);
  } catch (...) {
    Log::Warn(this, "Adyen failed to initialize {0}", std::current_exception());
    throw;
  }
  // Reached only when both the settings and the component are ready; StartPayment refuses to run
  // before that.
  _isInitialised = true;
  Log::Debug(this, "Adyen is initialized");
}

Task<AdyenTransaction> Adyen::Pay(int amountInMinorUnits, std::string currency) {
  if (_payment && !_payment->IsDone()) {
    return Task<AdyenTransaction>::FromFailure(
        std::make_exception_ptr(InvalidOperationException("Another card payment is running")));
  }
  // Must precede StartPayment, which copies _payment as its first step.
  _payment.emplace();
  const auto payment = _payment->GetTask();
  Spawn(StartPayment(amountInMinorUnits, std::move(currency)));
  return payment;
}

Task<> Adyen::StartPayment(int amountInMinorUnits, std::string currency) {
  // Copied before the first co_await, because _payment may belong to a later payment by the time
  // the answer arrives.
  const Payment payment = _payment;
  try {
    if (!_isInitialised) {
      Log::Warn(this, "Payment was called without successful initialization of Adyen");
      throw InvalidOperationException("Adyen is not initialised");
    }
    Log::Debug(this, "Call 'PaymentMethods' request with the amount = {0}, the currency = {1}", amountInMinorUnits,
               currency);
    const std::string methods =
        co_await Receive("PaymentMethods", _restClient->GetPaymentMethods(currency, amountInMinorUnits));
    _bridge->Pay(amountInMinorUnits, currency, methods, "");
  } catch (...) {
    Fail(payment, std::current_exception());
  }
}

// Takes its arguments by value, as the event's text may be gone while the request is still
// running.
Task<> Adyen::Relay(BackendCall call, std::string json) {
  const Payment payment = _payment;
  // A late answer would reach the form of the next payment.
  const auto isOver = [&] { return payment && payment->IsDone(); };
  std::exception_ptr failure;
  try {
    Log::Debug(this, "Call '{0}'", call.Name);
    const std::string answer = co_await Receive(call.Name, ((*_restClient).*call.Send)(std::move(json)));
    if (!isOver()) call.Respond(*_bridge, answer);
    co_return;
  } catch (...) {
    failure = std::current_exception();
  }
  if (isOver()) co_return;
  // Fails the payment when the scope ends, thus after the form has been told and even if Refuse
  // throws. The caller gets the original cause.
  const ScopeGuard fail([&] { Fail(payment, failure); });
  call.Refuse(*_bridge);
}

Task<std::string> Adyen::Receive(const char* call, Task<AdyenResponse> request) {
  AdyenResponse answer;
  try {
    answer = co_await request;
  } catch (...) {
    Log::Warn(this, "'{0}' failed {1}", call, std::current_exception());
    throw;
  }
  // A success status is not enough: 204 without a body is refused just like 404.
  if (answer.Code < 200 || answer.Code > 299 || !answer.Response) {
    const std::string message = Format("'{0}' response is not valid with the code = {1}", call, answer.Code);
    Log::Warn(this, message);
    throw Exception(message);  // without the body, because messages are logged
  }
  Log::Debug(this, "'{0}' response received", call);
  co_return *answer.Response;
}

// There may be no payment at all, for example when the form raises an event before the first Pay.
void Adyen::Fail(const Payment& payment, std::exception_ptr failure) {
  if (payment) payment->TrySetException(std::move(failure));
}

}  // namespace qs::payments
