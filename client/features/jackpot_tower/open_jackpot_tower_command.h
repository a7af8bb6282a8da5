/*
 * Interface for opening the tower; the location may be left out.
 */
#pragma once

#include <string>

namespace qs::jackpot_tower {

class IOpenJackpotTowerCommand {
 public:
  virtual ~IOpenJackpotTowerCommand() = default;
  virtual void Execute(std::string location = {}) = 0;
};

}  // namespace qs::jackpot_tower
