/*
 * Turns each step of the payments service into a named event with a small payload, and sends it
 * through Record to the store's logger. Started and success events carry only the ids or types at
 * hand. Failures bring either a plain text under "reason" or the payload of a PaymentException, to
 * which With adds the subject of the step.
 */
#include "client/features/payments/service/impl/payment_service_events.h"

#include "base/text.h"
#include "client/features/payments/payment_exception.h"

namespace qs::payments {
namespace {

using Payload = IAppStoreLogger::Payload;

// Takes the payload by value, so the caller's own map is not changed. A value already under the
// key is replaced.
Payload With(Payload payload, const std::string& key, std::string value) {
  payload[key] = std::move(value);
  return payload;
}

Payload PayloadOf(const PaymentServiceEvents::Texts& catalogTypes) {
  // The types become one text: "a" and "b" are written as "a, b".
  return {{"catalogTypes", Join(catalogTypes, ", ")}};
}

}  // namespace

void PaymentServiceEvents::Record(const std::string& eventName, const Payload& payload) const {
  // The channel and prefix are set only here, so "ResumeStarted" is recorded as
  // "PaymentsService-ResumeStarted". The logger can tell these events from the store's own by that
  // prefix.
  _logger.RecordEvent("MobilePaymentsChannel", "PaymentsService-" + eventName, payload);
}

void PaymentServiceEvents::LogEventLoadCatalogStarted(const Texts& catalogTypes) const {
  Record("LoadCatalogStarted", PayloadOf(catalogTypes));
}
void PaymentServiceEvents::LogEventLoadCatalogSuccess(const Texts& catalogTypes) const {
  Record("LoadCatalogSuccess", PayloadOf(catalogTypes));
}
void PaymentServiceEvents::LogEventLoadCatalogFailed(const Texts& catalogTypes, const PaymentException& failure) const {
  // The types are added to what the exception reports, so the failure can be matched with its
  // started event.
  Record("LoadCatalogFailed", With(failure.GetPayload(), "catalogTypes", Join(catalogTypes, ", ")));
}

void PaymentServiceEvents::LogEventResumeStarted() const { Record("ResumeStarted"); }
void PaymentServiceEvents::LogEventResumeSuccess(const std::string& deliveredReceipts) const {
  Record("ResumeSuccess", {{"deliveredReceipts", deliveredReceipts}});
}
void PaymentServiceEvents::LogEventResumeFailed(const std::string& error) const {
  Record("ResumeFailed", {{"reason", error}});
}

void PaymentServiceEvents::LogEventRegisterIntentStart() const { Record("RegisterIntentStarted"); }
void PaymentServiceEvents::LogEventRegisterIntentSuccess(const std::string& intent) const {
  // Uses the same key as the unregister events, so both ends of an intent can be found by one
  // name.
  Record("RegisterIntentSuccess", {{"intent", intent}});
}
void PaymentServiceEvents::LogEventRegisterIntentFailed(const std::string& error) const {
  Record("RegisterIntentFailed", {{"reason", error}});
}
void PaymentServiceEvents::LogEventUnRegisterIntentStart() const { Record("UnRegisterIntentStarted"); }
void PaymentServiceEvents::LogEventUnRegisterIntentSuccess(const std::string& intentId) const {
  Record("UnRegisterIntentSuccess", {{"intent", intentId}});
}
void PaymentServiceEvents::LogEventUnRegisterIntentFailed(const std::string& intentId,
                                                          const PaymentException& failure) const {
  Record("UnRegisterIntentFailed", With(failure.GetPayload(), "intent", intentId));
}

// Records the exception's payload as it is, with no id or type of a step added.
void PaymentServiceEvents::RecordPaymentException(const PaymentException& failure) const {
  Record("Exception", failure.GetPayload());
}

void PaymentServiceEvents::LogEventVerifyTransactionStarted(const std::string& transactionId) const {
  Record("VerifyTransactionStarted", {{"transactionId", transactionId}});
}
void PaymentServiceEvents::LogEventVerifyTransactionSuccess(const std::string& transactionId) const {
  Record("VerifyTransactionSuccess", {{"transactionId", transactionId}});
}
void PaymentServiceEvents::LogEventVerifyTransactionFailed(const std::string& transactionId,
                                                           const std::exception_ptr& failure) const {
  // Verification can fail with other exceptions too. The cast then gives null, and the payload is
  // built from the transaction id and the exception's message, so the id is recorded either way.
  const auto* payment = As<PaymentException>(failure);
  Record("VerifyTransactionFailed", payment
                                        ? With(payment->GetPayload(), "transactionId", transactionId)
                                        : Payload{{"transactionId", transactionId}, {"reason", GetMessage(failure)}});
}

}  // namespace qs::payments
