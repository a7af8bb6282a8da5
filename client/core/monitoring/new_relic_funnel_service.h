#pragma once

#include <string>

#include "base/event.h"
#include "client/core/monitoring/new_relic_events.h"
#include "client/core/monitoring/new_relic_interactions.h"

namespace qs::monitoring {

// Reports game events to crash monitoring and adds attributes that describe the game's current state.
//
// Throws ArgumentException if a game attribute and a payload attribute have the same name.
class INewRelicFunnelService : public INewRelicEvents, public INewRelicInteractions {
 public:
  // Raised before each record, so that a listener can update its attributes.
  Event<> OnRecordEvent;

  // The attribute is added to every later record.
  virtual void SetAttribute(const std::string& name, Json value) = 0;

  // The latest interactions, newest first: "QS_Shop <== QS_GameExit".
  virtual std::string InteractionHistory() const = 0;
  // Empty before the first interaction. Keeps its value after the interaction ends.
  virtual std::string LastUserInteraction() const = 0;
  virtual std::string LoyaltyProgram() const = 0;
};

}  // namespace qs::monitoring
