/*
 * Gives the strikes events their names and sends them through the shared analytics base, with the
 * place in the client where one is given.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::zarnel {

// Analytics events for Zarnel strikes.
class ZarnelStrikesAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogAsyncPopupShown() { LogEvent("zarnel_strikes_async_popup_viewed"); }
  void LogZarnelStrikesButtonClicked(const std::string& location) {
    LogEventWithLocation("zarnel_strikes_button_clicked_lobby", location);
  }
  void LogZarnelStrikesViewed(const std::string& location) {
    // Without a location, the event keeps its name and just lacks that detail.
    if (location.empty()) return LogEvent("zarnel_strikes_viewed");
    LogEventWithLocation("zarnel_strikes_viewed", location);
  }
};

}  // namespace qs::zarnel
