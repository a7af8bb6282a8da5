/*
 * Turns a failed payment step into an exception that carries a PaymentError for the step, up to
 * two ids for what it concerned, and the original cause as a nested exception_ptr.
 */
#pragma once

#include <string>
#include <utility>

#include "base/exception.h"
#include "client/features/payments/kit/app_store_logger.h"

namespace qs::payments {

enum class PaymentError {
  UnknownError,
  LoadCatalog,
  NotInitialised,
  MissingProduct,
  UnRegisterIntent,
  VerifyTransaction,
  VerifyResumedTransaction,
  ProcessPurchase,
  ResumedTransaction,
};

class PaymentException : public ExceptionOf<PaymentException> {
 public:
  PaymentException(PaymentError error, std::string message, std::exception_ptr inner = nullptr)
      : PaymentException(error, {}, {}, std::move(message), std::move(inner)) {}
  // The shorter constructor passes {} for both ids, so code that reads ProductId or IntentId has
  // to expect empty strings.
  PaymentException(PaymentError error, std::string productId, std::string intentId, std::string message,
                   std::exception_ptr inner)
      : ExceptionOf(std::move(message), std::move(inner)),
        Error(error),
        ProductId(std::move(productId)),
        IntentId(std::move(intentId)) {}

  // Const members rule out assignment, and moving the exception copies these strings.
  const PaymentError Error;
  const std::string ProductId;
  const std::string IntentId;

  // The reason and the two ids.
  IAppStoreLogger::Payload GetPayload() const;
};

// The message of the inner exception if there is one, else its own.
std::string GetMessage(const std::exception_ptr& exception);

}  // namespace qs::payments
