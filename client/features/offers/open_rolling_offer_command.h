#pragma once

#include <string>

#include "base/event.h"

namespace qs::offers {

// Opens the chain of offers.
class IOpenRollingOfferCommand {
 public:
  virtual ~IOpenRollingOfferCommand() = default;
  Event<> ScreenOpened;  // not after a failure
  virtual void Execute(std::string sourceLocation) = 0;
};

}  // namespace qs::offers
