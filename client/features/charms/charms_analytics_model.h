/*
 * Turns charm events into named analytics events and hands each on at once to the logging calls it
 * inherits; it keeps no state, so the calls need no order.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::charms {

// Analytics events for charms.
class CharmsAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogCharmsJourneysTutorialCompleted(const std::string& stepInternalName) {
    LogEvent("charms_ftue_completed", {.ItemType = "journey_internal_name", .ItemId = stepInternalName});
  }
  void LogCharmsHubViewed(const std::string& location) { LogEventWithLocation("charms_hub_viewed", location); }
  void LogCharmsChargedCompleted(const std::string& missionId, std::optional<std::int64_t> secondsToExpire,
                                 std::int64_t cooldown) {
    // ArgumentChange carries the seconds to expiry, not a difference, and may be empty;
    // ArgumentNewValue carries the cooldown.
    LogEvent("charm_charge_completed", {.ItemType = "mission_instance_id",
                                        .ItemId = missionId,
                                        .ArgumentChange = secondsToExpire,
                                        .ArgumentNewValue = cooldown});
  }
};

}  // namespace qs::charms
