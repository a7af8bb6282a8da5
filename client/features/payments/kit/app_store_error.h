#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "base/exception.h"

namespace qs::payments {

enum class ErrorType {
  Unknown,
  PluginNotInitialised,
  ActionFailed,
  InvalidArgument,
  ParsingException,
  UserCancelled,
  PaymentNotAllowed,
  ProductNotAvailable,
  ItemAlreadyOwned,
  NotSupported,
  PurchaseClientNotReady,
};

// Where an error arose: in the client, or in the answer of a platform's store.
enum class ErrorContext { Bridge, GooglePlayNative, IosNative, AmazonNative };

// An error of the platform's store.
class AppStoreError : public ExceptionOf<AppStoreError> {
 public:
  AppStoreError(std::string message, ErrorType type, std::string originalJson = {}, int platformErrorCode = 0,
                ErrorContext context = ErrorContext::Bridge, std::exception_ptr inner = nullptr)
      : ExceptionOf(std::move(message), std::move(inner)),
        Type(type),
        OriginalJson(std::move(originalJson)),
        PlatformErrorCode(platformErrorCode),
        Context(context) {}

  const ErrorType Type;
  const std::string OriginalJson;  // may hold receipts, so it is never logged
  const int PlatformErrorCode;
  const ErrorContext Context;
};

// The backend refused a receipt.
class AppStoreReceiptVerificationException : public ExceptionOf<AppStoreReceiptVerificationException> {
 public:
  AppStoreReceiptVerificationException(std::string message, std::uint32_t errorCode, std::exception_ptr inner = nullptr)
      : ExceptionOf(std::move(message), std::move(inner)), ErrorCode(errorCode) {}

  const std::uint32_t ErrorCode;
};

// A receipt could not be verified, for another reason than a refusal.
class AppStorePaymentVerificationException : public ExceptionOf<AppStorePaymentVerificationException> {
 public:
  AppStorePaymentVerificationException(std::string message, std::uint32_t errorCode, std::string transactionId,
                                       std::exception_ptr inner = nullptr)
      : ExceptionOf(std::move(message), std::move(inner)),
        ErrorCode(errorCode),
        TransactionId(std::move(transactionId)) {}

  const std::uint32_t ErrorCode;
  const std::string TransactionId;
};

// The store has accepted a purchase, but the payment is still to come. The purchase is completed by a later resume.
class PaymentPendingException : public ExceptionOf<PaymentPendingException> {
  using ExceptionOf::ExceptionOf;
};

// The purchase was refused, because the payment for an earlier one is still to come.
class EarlierPaymentPendingException : public ExceptionOf<EarlierPaymentPendingException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::payments
