/*
 * Turns exceptions from payments into the errors that the client reports. ExtractError logs a
 * warning, picks an error by the exception's type and keeps the exception with it, plus a product
 * id if a product is given. Store errors are sorted by their Type, and by message text where one
 * Type covers two cases. TryGetAppStoreError digs a store error out of its wrappers, and
 * IsPaymentDisabled builds on both.
 */
#include "client/features/store/payment_error_helper.h"

#include "api/payments/records.h"
#include "base/log/log.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/payments/kit/app_store_error.h"

namespace qs::store {
namespace {

using errors::Error;
using errors::PaymentError;
using payments::AppStoreError;
using payments::ErrorType;

// Gives null for an exception that is not an Exception, so a search through the layers can simply
// stop there.
std::exception_ptr InnerOf(const std::exception_ptr& exception) {
  const auto* outer = As<Exception>(exception);
  return outer ? outer->Inner() : nullptr;
}

// The texts must match exactly: with other wording, an ActionFailed error counts as a cancellation
// by the user.
bool IsBillingMissing(const AppStoreError& error) {
  return error.Message() == "Billing service unavailable on device." ||
         error.Message() == "Google Play In-app Billing API version is less than 3";
}

// The outer type is tested first. An earlier payment that is still pending is looked for one level
// down and gives PaymentNotConsumed, as a refused receipt does; what remains is PaymentFailed.
Error ErrorFor(const std::exception_ptr& exception) {
  if (const auto* storeError = As<AppStoreError>(exception)) {
    Log::Warn(nullptr, "ShopInitializeFailed (AppStoreException) ErrorType: {0} with reason: {1}", storeError->Type,
              storeError->Message());
    return PaymentErrorHelper::ConvertAppStoreErrorToRegularError(*storeError);
  }
  constexpr const char* kWarning = "Warning: Payment Error {0} with reason: {1}";
  if (const auto* refusal = As<payments::AppStoreReceiptVerificationException>(exception)) {
    Log::Warn(nullptr, kWarning, "AppStoreReceiptVerificationException", refusal->ErrorCode);
    return PaymentError::PaymentNotConsumed();
  }
  Log::Warn(nullptr, kWarning, TypeNameOf(exception), MessageOf(exception));
  if (As<payments::EarlierPaymentPendingException>(InnerOf(exception))) return PaymentError::PaymentNotConsumed();
  return PaymentError::PaymentFailed();
}

}  // namespace

// ActionFailed counts as a cancellation too, unless its message says that billing is missing. A
// store error wrapped in another exception gives false.
bool PaymentErrorHelper::IsAppStoreCancelAction(const std::exception_ptr& exception) {
  const auto* error = As<AppStoreError>(exception);
  if (!error) return false;
  return error->Type == ErrorType::UserCancelled ||
         (error->Type == ErrorType::ActionFailed && !IsGoogleAccountBillingUnavailableError(*error));
}

Error PaymentErrorHelper::ExtractError(const std::exception_ptr& exception,
                                       const std::shared_ptr<api::payments::IProduct>& product) {
  Error error = ErrorFor(exception).CloneWithException(exception);
  if (product) error.AddMetadata(0, product->ProductId);
  return error;
}

// Looks one and two levels below the exception, not at the exception itself, so a bare
// AppStoreError gives null.
std::exception_ptr PaymentErrorHelper::TryGetAppStoreError(const std::exception_ptr& exception) {
  const auto inner = InnerOf(exception);
  if (As<AppStoreError>(inner)) return inner;
  const auto innermost = InnerOf(inner);
  return As<AppStoreError>(innermost) ? innermost : nullptr;
}

bool PaymentErrorHelper::IsPaymentDisabled(const std::exception_ptr& exception) {
  const auto storeError = TryGetAppStoreError(exception);
  // Besides supplying the error to compare, ExtractError logs a warning on each check that finds a
  // store error.
  return storeError && ExtractError(storeError).IsEqual(PaymentError::PaymentDisabled());
}

Error PaymentErrorHelper::ConvertAppStoreErrorToRegularError(const AppStoreError& error) {
  switch (error.Type) {
    case ErrorType::Unknown:
      return PaymentError::PaymentFailed();
    case ErrorType::ActionFailed:
    case ErrorType::UserCancelled:
      // UserCancelled always ends as PaymentUserCanceled, because the check demands ActionFailed.
      // An ActionFailed with "Billing service unavailable on device." gives ShopNotAvaliable.
      return IsGoogleAccountBillingUnavailableError(error) ? PaymentError::ShopNotAvaliable()
                                                           : PaymentError::PaymentUserCanceled();
    case ErrorType::InvalidArgument:
    case ErrorType::ParsingException:
    case ErrorType::ItemAlreadyOwned:
    case ErrorType::NotSupported:
      return Error::GenericError();
    case ErrorType::PaymentNotAllowed:
      return PaymentError::PaymentDisabled();
    case ErrorType::PluginNotInitialised:
    case ErrorType::ProductNotAvailable:
      return PaymentError::ShopNotAvaliable();
    case ErrorType::PurchaseClientNotReady:
      return IsGoogleAccountNotSignedInError(error) ? PaymentError::ShopNotAvaliable()
                                                    : PaymentError::PurchaseClientNotReady();
  }
  throw ArgumentOutOfRangeException("Unknown type of a store error: " + std::to_string(static_cast<int>(error.Type)));
}

bool PaymentErrorHelper::IsGoogleAccountBillingUnavailableError(const AppStoreError& error) {
  return error.Type == ErrorType::ActionFailed && IsBillingMissing(error);
}

bool PaymentErrorHelper::IsGoogleAccountNotSignedInError(const AppStoreError& error) {
  return error.Type == ErrorType::PurchaseClientNotReady && IsBillingMissing(error);
}

}  // namespace qs::store
