#pragma once

#include <optional>
#include <string>

namespace qs::slots {

// An analytics event sent by a slot player.
struct SlotEvent {
  std::string ActionType;
  std::optional<std::string> ItemType;
  std::optional<std::string> ItemId;
};

class ISlotEventSender {
 public:
  virtual ~ISlotEventSender() = default;
  virtual void Send(const SlotEvent& slotEvent) = 0;
};

}  // namespace qs::slots
