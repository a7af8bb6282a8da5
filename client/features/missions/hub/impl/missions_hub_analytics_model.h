/*
 * Turns what the player does in the missions hub into analytics events with an action type and a
 * location. Clicks and openings go through LogFeatureView, which handles an empty location, while
 * the other events pass their location on as it is.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/missions/missions_hub_analytics_model.h"

namespace qs::missions {

class MissionsHubAnalyticsModel final : public analytics::AbstractAnalyticsModel, public IMissionsHubAnalyticsModel {
 public:
  void LogMissionsHubFeatureViewClicked(const std::string& itemId, const std::string& location) override {
    LogFeatureView("feature_view_clicked", itemId, location);
  }
  void LogMissionsHubFeatureViewOpened(const std::string& location) override {
    LogFeatureView("feature_view_opened", "mission_hub", location);
  }
  void LogMissionsHubFeatureViewClosed(const std::string& location) override {
    LogEventWithLocation("feature_view_closed", location);
  }
  void LogMissionsHubZarnelMilestoneCollected(const std::string& location) override {
    LogEventWithLocation("zarnel_milestone_collected", location);
  }
  void LogMissionsHubSeasonalChallengesCollected(const std::string& location) override {
    LogEventWithLocation("seasonal_challenges_collected", location);
  }
  void LogMissionsHubMissionPlayInteraction(const std::string& eventType, const std::string& sourceLocation,
                                            const std::string& gameName, int gameId) override {
    // The name and the number are joined into one id, so game "abc" with id 12 is sent as
    // "abc-12".
    LogEventWithLocation(eventType, sourceLocation,
                         {.ItemType = "game", .ItemId = gameName + "-" + std::to_string(gameId)});
  }

 private:
  void LogFeatureView(const char* actionType, const std::string& itemId, const std::string& location) {
    // An empty location must not be sent as such: LogEvent leaves it out of the call, and the
    // event then carries the current location.
    if (location.empty()) {
      LogEvent(actionType, {.ItemId = itemId});
    } else {
      LogEventWithLocation(actionType, location, {.ItemId = itemId});
    }
  }
};

}  // namespace qs::missions
