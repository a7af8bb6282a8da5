/*
 * Fills in the report of a lost connection, with the device's network state at that moment, and
 * passes events on to the slot event sender.
 */
#include "client/features/script_slots/connection/impl/pellacor_analytics_service.h"

#include <utility>

#include "engine/device/device.h"

namespace qs::script_slots {

void PellacorAnalyticsService::LogConnectionDropped(int consecutiveCount, double secondsSinceRecovery) {
  Send("pellacor_connection_dropped",
       {{"consecutive_event_count", consecutiveCount},
        {"time_since_pellacor_connection_recovered", secondsSinceRecovery},
        {"is_network_reachable", _device.Reachability() != NetworkReachability::NotReachable}});
}

// The game's id is read at each sending, so GameAnalyticsData has to be set before the first
// report.
void PellacorAnalyticsService::Send(std::string actionType, JsonObject customArguments) {
  _eventSender.Send({.ItemType = "game",
                     .ItemId = std::to_string(GameAnalyticsData.GameId),
                     .ActionType = std::move(actionType),
                     .CustomArguments = std::move(customArguments)});
}

}  // namespace qs::script_slots
