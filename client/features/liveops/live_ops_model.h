#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/task.h"

namespace qs::liveops {

struct LiveOpsActiveEvent;

enum class EventValidationType { Ok, EventNotFound, Expired };

// The live-ops events that are running for the player.
class ILiveOpsModel {
 public:
  using EventList = std::vector<std::shared_ptr<LiveOpsActiveEvent>>;

  virtual ~ILiveOpsModel() = default;

  // Null until the first list has arrived.
  virtual const EventList* ActiveEvents() const = 0;
  // Fetches the list again.
  virtual Task<> Refresh() = 0;
  virtual EventValidationType ValidateEvent(const std::string& eventInternalName) const = 0;

  // Null unless the event is valid.
  std::shared_ptr<LiveOpsActiveEvent> GetValidEventByInternalName(const std::string& eventInternalName) const;
};

}  // namespace qs::liveops
