/*
 * Turns two live-ops happenings into named analytics events and passes them to the inherited
 * LogEvent. Both carry the event's id as text in ItemId.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::liveops {

// Analytics events for live-ops events.
class LiveOpsAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogEventButtonShown(int eventId) {
    LogEvent("liveops_event_button_shown", {.ItemType = "id", .ItemId = std::to_string(eventId)});
  }
  // ItemType holds the internal name here. Change and total are logged as given, so a step from 10
  // to 13 needs 3 and 13.
  void LogEventBalanceChanged(int eventId, const std::string& eventInternalName, std::int64_t balanceChange,
                              std::int64_t newBalance) {
    LogEvent("liveops_balance_increase", {.ItemType = eventInternalName,
                                          .ItemId = std::to_string(eventId),
                                          .ArgumentType = "liveops_balance",
                                          .ArgumentChange = balanceChange,
                                          .ArgumentNewValue = newBalance});
  }
};

}  // namespace qs::liveops
