/*
 * Sends the analytics events for the recovery status and the completed load of a native slot. Both
 * go through Send, which turns the number into text and fills the same three fields of the event.
 */
#pragma once

#include <string>
#include <utility>

#include "base/container.h"
#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/slots/slot_event_sender.h"

namespace qs::native_slots {

class TolvarAnalyticsService final : public Object {
 public:
  // Must be set before LogGameLoaded, which sends its GameId as the item.
  slots::GameAnalyticsData GameAnalyticsData;  // of the open game

  void LogRecoveryStatus(RecoveryStatus status) { Send("status", static_cast<int>(status), "tolvar_recovery_status"); }
  void LogGameLoaded() { Send("game", GameAnalyticsData.GameId, "wrapper_loading_completed"); }

 private:
  void Send(std::string itemType, int itemId, std::string actionType) {
    _eventSender.Send(
        {.ItemType = std::move(itemType), .ItemId = std::to_string(itemId), .ActionType = std::move(actionType)});
  }

  slots::ISlotEventSender& _eventSender = Inject<slots::ISlotEventSender>();
};

}  // namespace qs::native_slots
