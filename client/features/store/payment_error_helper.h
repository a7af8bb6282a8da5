#pragma once

#include <exception>
#include <memory>

#include "api/payments/forward.h"
#include "client/core/errors/error.h"

namespace qs::payments {
class AppStoreError;
}

namespace qs::store {

// Turns the failures of payments into errors that can be shown to the player.
struct PaymentErrorHelper {
  // Whether the player cancelled. Looks at the exception itself, never at an inner one.
  static bool IsAppStoreCancelAction(const std::exception_ptr& exception);
  // With a product, the error's metadata starts with the product's id.
  static errors::Error ExtractError(const std::exception_ptr& exception,
                                    const std::shared_ptr<api::payments::IProduct>& product = nullptr);
  // Searches the exception's inner exception and that one's inner exception. Returns null if neither is one.
  static std::exception_ptr TryGetAppStoreError(const std::exception_ptr& exception);
  // Whether the catalogs could not be loaded because the device refuses purchases.
  static bool IsPaymentDisabled(const std::exception_ptr& exception);

  static errors::Error ConvertAppStoreErrorToRegularError(const payments::AppStoreError& error);
  static bool IsGoogleAccountBillingUnavailableError(const payments::AppStoreError& error);
  static bool IsGoogleAccountNotSignedInError(const payments::AppStoreError& error);
};

}  // namespace qs::store
