#pragma once

#include <string>
#include "base/task.h"

namespace qs::offers {

// Opens the offer whose size the player picks on a dial.
class IOpenDialADealCommand {
 public:
  virtual ~IOpenDialADealCommand() = default;
  virtual Task<> Execute(std::string sourceLocation) = 0;
};

}  // namespace qs::offers
