/*
 * Builds the exception for a failed call to the sign-in service, taking both its message and its
 * error type from the cause.
 */
#include "client/features/account/social/impl/social_account_exceptions.h"

#include "client/core/network/api_exception.h"

namespace qs::account {
namespace {

SocialAccountErrorType ErrorTypeOf(const std::exception_ptr& cause) {
  const auto* refusal = As<network::ApiException>(cause);
  // A cause that is not an ApiException carries no code to map.
  if (!refusal) return SocialAccountErrorType::Unknown;
  switch (const auto type = static_cast<SocialAccountErrorType>(refusal->ErrorCode)) {
    case SocialAccountErrorType::SocialNetworkValidationFailed:
    case SocialAccountErrorType::IncorrectAccountUsed:
    case SocialAccountErrorType::AlreadyDisconnected:
    case SocialAccountErrorType::UserDoesNotHaveNetwork:
      return type;
    // Codes not listed above become Unknown, so callers meet only the four listed types or
    // Unknown.
    default:
      return SocialAccountErrorType::Unknown;
  }
}

}  // namespace

SocialSignInServiceException::SocialSignInServiceException(const std::exception_ptr& cause)
    : ExceptionOf(MessageOf(cause), cause), _errorType(ErrorTypeOf(cause)) {}

}  // namespace qs::account
