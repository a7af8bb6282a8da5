#pragma once

#include <string>

#include "base/event.h"

namespace qs::zarnel {

// Opens the wheel whose spins are bought.
class IOpenZarnelWheelCommand {
 public:
  virtual ~IOpenZarnelWheelCommand() = default;
  Event<> ScreenOpened;  // not after a failure
  // A retriggered wheel is one that another spin has won.
  virtual void Execute(std::string bonusSubType, std::string sourceLocation, bool isRetriggered) = 0;
};

}  // namespace qs::zarnel
