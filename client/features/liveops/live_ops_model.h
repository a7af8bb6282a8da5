#pragma once

#include <string>

namespace qs::liveops {

enum class EventValidationType { Ok, EventNotFound, Expired };

// The live-ops events that are running for the player.
class ILiveOpsModel {
 public:
  virtual ~ILiveOpsModel() = default;

  virtual EventValidationType ValidateEvent(const std::string& eventInternalName) const = 0;
};

}  // namespace qs::liveops
