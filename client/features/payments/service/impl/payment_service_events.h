/*
 * Declares one call for each outcome of loading a catalog, resuming, registering or unregistering
 * an intent, and verifying a transaction. The calls are const and keep no state, so the caller
 * must pass the same id or types at each step for the records to be matched.
 */
#pragma once

#include <string>
#include <vector>

#include "base/container.h"
#include "client/features/payments/kit/app_store_logger.h"

namespace qs::payments {

class PaymentException;

// Writes the steps of the payments service and of the receipt verifier to the store's log.
class PaymentServiceEvents final : public Object {
 public:
  using Texts = std::vector<std::string>;

  void LogEventLoadCatalogStarted(const Texts& catalogTypes) const;
  void LogEventLoadCatalogSuccess(const Texts& catalogTypes) const;
  void LogEventLoadCatalogFailed(const Texts& catalogTypes, const PaymentException& failure) const;

  void LogEventResumeStarted() const;
  void LogEventResumeSuccess(const std::string& deliveredReceipts) const;
  // Takes only a text, which becomes the "reason" of the record.
  void LogEventResumeFailed(const std::string& error) const;

  void LogEventRegisterIntentStart() const;
  void LogEventRegisterIntentSuccess(const std::string& intent) const;
  void LogEventRegisterIntentFailed(const std::string& error) const;
  void LogEventUnRegisterIntentStart() const;
  void LogEventUnRegisterIntentSuccess(const std::string& intentId) const;
  void LogEventUnRegisterIntentFailed(const std::string& intentId, const PaymentException& failure) const;

  void RecordPaymentException(const PaymentException& failure) const;

  void LogEventVerifyTransactionStarted(const std::string& transactionId) const;
  void LogEventVerifyTransactionSuccess(const std::string& transactionId) const;
  // Takes any exception, unlike the calls above that need a PaymentException, whose payload they
  // copy.
  void LogEventVerifyTransactionFailed(const std::string& transactionId, const std::exception_ptr& failure) const;

 private:
  // The payload is empty by default, for steps that have nothing to tell but their name.
  void Record(const std::string& eventName, const IAppStoreLogger::Payload& payload = {}) const;

  IAppStoreLogger& _logger = Inject<IAppStoreLogger>();
};

}  // namespace qs::payments
