/*
 * Builds the reason text for failed sign-ins and sign-outs and sends every event of the class down
 * one path. LogNetwork and LogFailure only choose the item type, "network" or "failure_reason";
 * both end in LogEverywhere, which writes the log line and then hands the event to LogEvent. The
 * helpers above the methods turn an error into text, which becomes the event's item id, so a
 * change of wording here also changes the analytics data.
 */
#include "client/features/account/social_sign_in_analytics_model.h"

#include "base/enum_name.h"
#include "base/exception.h"
#include "base/format.h"
#include "base/log/log.h"

namespace qs::account {
namespace {

constexpr const char* kErrorMessage = "errorMessage";

// Has no default case: a backend code outside the enum leaves the switch and is returned as its
// number, so 1017 gives "IncorrectAccountUsed" but 1020 gives "1020".
std::string NameOf(SocialAccountErrorType type) {
  switch (type) {
    case SocialAccountErrorType::Unknown:
      return "Unknown";
    case SocialAccountErrorType::SocialNetworkValidationFailed:
      return "SocialNetworkValidationFailed";
    case SocialAccountErrorType::IncorrectAccountUsed:
      return "IncorrectAccountUsed";
    case SocialAccountErrorType::AlreadyDisconnected:
      return "AlreadyDisconnected";
    case SocialAccountErrorType::UserDoesNotHaveNetwork:
      return "UserDoesNotHaveNetwork";
  }
  return std::to_string(static_cast<int>(type));
}

// An exception of the project's own type supplies its name through the first entry of Types(),
// which must not be empty; for other exceptions TypeNameOf is used.
std::string FullTypeNameOf(const std::exception_ptr& failure) {
  const auto* own = As<Exception>(failure);
  return own ? own->Types().front().FullName() : TypeNameOf(failure);
}

std::string ReasonOf(AccountType type, const ISocialAccountNativeError& nativeError) {
  return EnumName(type) + " " + EnumName(nativeError.Type());
}

}  // namespace

void SocialSignInAnalyticsModel::LogSocialConnectFailed(AccountType type,
                                                        const ISocialAccountNativeError& nativeError) {
  LogFailure("social_connect_failed",
             Format("{0}  ISocialAccountNativeError Type {1}", EnumName(type), EnumName(nativeError.Type())));
}
void SocialSignInAnalyticsModel::LogSocialConnectFailed(AccountType type,
                                                        const ISocialAccountException& accountException) {
  // Uses NameOf instead of EnumName, so an unlisted backend code still reaches the event as a
  // number.
  LogFailure("social_connect_failed", Format("{0}  ISocialAccountException ErrorType {1}", EnumName(type),
                                             NameOf(accountException.ErrorType())));
}
void SocialSignInAnalyticsModel::LogSocialConnectFailed(AccountType type, const std::exception_ptr& exception) {
  // Only the type of the exception is reported, not its message.
  LogFailure("social_connect_failed", Format("{0}  Exception type {1}", EnumName(type), FullTypeNameOf(exception)));
}

void SocialSignInAnalyticsModel::LogSocialSignOutFailed(AccountType type,
                                                        const ISocialAccountNativeError& nativeError) {
  // Keeps the default label "accountType", although the reason holds the network and the error;
  // the overload below passes kErrorMessage.
  LogFailure("social_sign_out_failed", ReasonOf(type, nativeError));
}
void SocialSignInAnalyticsModel::LogSocialSignOutFailed(const std::exception_ptr& exception) {
  LogFailure("social_sign_out_failed", FullTypeNameOf(exception), kErrorMessage);
}

void SocialSignInAnalyticsModel::LogSocialSignOutOnDeviceFailed(AccountType type,
                                                                const ISocialAccountNativeError& nativeError) {
  LogFailure("social_sign_out_on_device_failed", ReasonOf(type, nativeError), kErrorMessage);
}
void SocialSignInAnalyticsModel::LogSocialSignOutOnDeviceFailed(const std::exception_ptr& exception) {
  LogFailure("social_sign_out_on_device_failed", FullTypeNameOf(exception), kErrorMessage);
}

void SocialSignInAnalyticsModel::LogNetwork(const char* actionType, AccountType type) {
  LogEverywhere(actionType, "network", EnumName(type), "accountType");
}
void SocialSignInAnalyticsModel::LogFailure(const char* actionType, const std::string& reason, const char* reasonName) {
  LogEverywhere(actionType, "failure_reason", reason, reasonName);
}
void SocialSignInAnalyticsModel::LogEverywhere(const char* actionType, const char* itemType, const std::string& itemId,
                                               const char* itemName) {
  // Successes and clicks are logged as warnings too, since they share this path. A failed connect
  // with backend code 1018 ends in "failure_reason accountType: " and then the reason with
  // "AlreadyDisconnected".
  Log::Warn(this, "actionType: {0} itemType: {1} {2}: {3}", actionType, itemType, itemName, itemId);
  // The label in itemName is not part of the event, so two calls that differ only in it send the
  // same data.
  LogEvent(actionType, {.ItemType = itemType, .ItemId = itemId});
}

}  // namespace qs::account
