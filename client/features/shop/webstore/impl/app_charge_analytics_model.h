/*
 * Records the outcomes of the one-time-password flow as analytics events, so that callers need no
 * event names. Failures pass through LogFailure, which sends the reason along as the item's id.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::shop {

class AppChargeAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogMobileFlowSuccessful() { LogEvent("otp_mobile_callback"); }
  void LogOtpPopupShown() { LogEvent("otp_desktop_shown"); }
  void LogOtpPopupClosed() { LogEvent("otp_desktop_closed"); }
  void LogOtpCodeCopied() { LogEvent("otp_desktop_copy"); }
  // Shares its event name with LogIncorrectCallbackUrl, so only the reason tells the two apart.
  void LogMobileFlowFailed() { LogFailure("otp_mobile_callback_failed", "Generic server error"); }
  void LogDesktopFlowFailed() { LogFailure("otp_desktop_failed", "Generic server error"); }
  void LogIncorrectCallbackUrl() { LogFailure("otp_mobile_callback_failed", "Incorrect callback url configuration"); }

 private:
  void LogFailure(const char* actionType, const char* reason) {
    LogEvent(actionType, {.ItemType = "Error", .ItemId = reason});
  }
};

}  // namespace qs::shop
