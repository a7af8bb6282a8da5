#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::zarnel {

// From where the player opens the leaderboard.
struct LeaderboardNavigationSources {
  static constexpr const char* LeaderboardTab = "tab";
  static constexpr const char* TierFiveBanner = "bar";
  static constexpr const char* LeaderboardJackpotItem = "banner";
  static constexpr const char* LeaderboardPopup = "popup";
};

// Analytics events for the tier ladder.
class ZarnelTiersAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogOpenLeaderboardsRequested(const std::string& location) {
    LogEventWithLocation("leaderboard_clicked", location);
  }
};

}  // namespace qs::zarnel
