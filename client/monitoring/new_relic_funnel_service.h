#pragma once

#include <string>

#include "base/event.h"
#include "base/json.h"

namespace qs::monitoring {

// Tells the crash monitoring what happens in the game.
class INewRelicFunnelService {
 public:
  virtual ~INewRelicFunnelService() = default;

  // Before each record, so that a listener can bring its attributes up to date.
  Event<> OnRecordEvent;

  // Goes with every record from now on.
  virtual void SetAttribute(const std::string& name, Json value) = 0;
};

}  // namespace qs::monitoring
