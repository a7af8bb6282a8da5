/*
 * Offers one method for each step of connecting, signing out and signing out on the device, so
 * that callers never spell an action name. Steps that need only the network are inline and pass a
 * fixed name to LogNetwork; failures are overloaded by the kind of error and go through
 * LogFailure. The class adds no state of its own and enforces no order of calls, so callers must
 * report the steps as they happen.
 */
#pragma once

#include <exception>

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/account/social_account.h"

namespace qs::account {

// Analytics events for signing in and out through social networks. They are also written to the client's log.
class SocialSignInAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogSocialConnectClicked(AccountType type) { LogNetwork("social_connect_clicked", type); }
  void LogSocialConnectStarted(AccountType type) { LogNetwork("social_connect_started", type); }
  void LogSocialConnectSuccessful(AccountType type) { LogNetwork("social_connect_successful", type); }
  void LogSocialConnectConflict(AccountType type) { LogNetwork("social_connect_conflict", type); }
  void LogSocialConnectCancelled(AccountType type) { LogNetwork("social_connect_cancelled", type); }
  // The three overloads share one action name and differ only in the reason text. The static type
  // of the argument picks the overload, so an error held as std::exception_ptr is reported by its
  // type name, without a backend error code.
  void LogSocialConnectFailed(AccountType type, const ISocialAccountNativeError& nativeError);
  void LogSocialConnectFailed(AccountType type, const ISocialAccountException& accountException);
  void LogSocialConnectFailed(AccountType type, const std::exception_ptr& exception);
  // Recorded under the same action as a cancelled connect, so the events alone cannot tell the two
  // apart.
  void LogSocialMigrationCancelled(AccountType type) { LogSocialConnectCancelled(type); }

  void LogSocialSignOutClicked(AccountType type) { LogNetwork("social_sign_out_clicked", type); }
  void LogSocialSignOutSuccessful(AccountType type) { LogNetwork("social_sign_out_successful", type); }
  void LogSocialSignOutCancelled(AccountType type) { LogNetwork("social_sign_out_cancelled", type); }
  void LogSocialSignOutFailed(AccountType type, const ISocialAccountNativeError& nativeError);
  // Takes no account type, so the event does not say which network was involved.
  void LogSocialSignOutFailed(const std::exception_ptr& exception);

  void LogSocialSignOutOnDeviceStarted(AccountType type) { LogNetwork("social_sign_out_on_device_started", type); }
  void LogSocialSignOutOnDeviceSuccessful(AccountType type) {
    LogNetwork("social_sign_out_on_device_successful", type);
  }
  void LogSocialSignOutOnDeviceFailed(AccountType type, const ISocialAccountNativeError& nativeError);
  void LogSocialSignOutOnDeviceFailed(const std::exception_ptr& exception);

 private:
  void LogNetwork(const char* actionType, AccountType type);
  // The default for reasonName affects only the log line.
  void LogFailure(const char* actionType, const std::string& reason, const char* reasonName = "accountType");
  void LogEverywhere(const char* actionType, const char* itemType, const std::string& itemId, const char* itemName);
};

}  // namespace qs::account
