/*
 * Turns what happens in slot games into analytics events through the base class's LogEvent.
 * Auto-spin has a method of its own; other events come in through ISlotEventSender.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/slots/slot_event_sender.h"

namespace qs::slots {

// Analytics events for slot games.
class SlotAnalyticsModel final : public analytics::AbstractAnalyticsModel, public ISlotEventSender {
 public:
  using Interfaces = TypeList<ISlotEventSender>;

  // For game 42, true logs "autospin_started" and false "autospin_ended", both with the game and
  // session ids as custom arguments.
  void LogAutoSpinEvent(bool isAutoPlaying, int gameId, const std::string& sessionId) {
    LogEvent(isAutoPlaying ? "autospin_started" : "autospin_ended",
             {.ItemType = "autospin",
              .CustomArguments = {{"current_game_id", gameId}, {"current_game_session_id", sessionId}}});
  }
  void Send(const SlotEvent& slotEvent) override {
    LogEvent(slotEvent.ActionType, {.ItemType = slotEvent.ItemType, .ItemId = slotEvent.ItemId});
  }
};

}  // namespace qs::slots
