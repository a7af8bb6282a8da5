#pragma once

#include <string>

#include "base/event.h"
#include "client/core/monitoring/new_relic_events.h"
#include "client/core/monitoring/new_relic_interactions.h"

namespace qs::monitoring {

// Tells the crash monitoring what happens in the game, with what the game knows of the moment.
//
// An attribute of the game and one of the payload must not have the same name, which throws ArgumentException.
class INewRelicFunnelService : public INewRelicEvents, public INewRelicInteractions {
 public:
  // Before each record, so that a listener can bring its attributes up to date.
  Event<> OnRecordEvent;

  // Goes with every record from now on.
  virtual void SetAttribute(const std::string& name, Json value) = 0;

  // The latest ones, newest first: "QS_Shop <== QS_GameExit".
  virtual std::string InteractionHistory() const = 0;
  // Empty before the first one; stays when that has ended.
  virtual std::string LastUserInteraction() const = 0;
  virtual std::string LoyaltyProgram() const = 0;
};

}  // namespace qs::monitoring
