#pragma once

#include <string>

#include "base/cancellation.h"

namespace qs::jackpot_tower {

class IOpenJackpotTowerCommand {
 public:
  virtual ~IOpenJackpotTowerCommand() = default;
  virtual void Execute(CancellationToken token, std::string location = {}) = 0;
};

}  // namespace qs::jackpot_tower
