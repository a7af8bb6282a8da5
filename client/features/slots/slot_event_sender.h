#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "api/games/forward.h"
#include "base/json.h"

namespace qs::slots {

// An analytics event of a game's player. Only ActionType, ItemType and ItemId reach the backend.
struct SlotEvent {
  std::optional<std::string> ItemType;
  std::optional<std::string> ItemId;
  std::string ActionType;  // the event's name
  std::int64_t ArgumentNewValue = 0;
  std::int64_t ArgumentChange = 0;
  std::optional<std::string> AdditionalData;
  std::optional<std::string> Location;
  std::optional<std::string> ArgumentType;  // what the two argument values measure
  JsonObject CustomArguments;
  api::games::ProviderEnum ProviderType{};
};

// Identifies the open game in analytics events.
struct GameAnalyticsData {
  int GameId = 0;
  std::string GameSessionId;
};

class ISlotEventSender {
 public:
  virtual ~ISlotEventSender() = default;
  virtual void Send(const SlotEvent& slotEvent) = 0;
};

}  // namespace qs::slots
