#pragma once

#include <string>

namespace qs::piggybank {

// Closes the current screen and opens the shop of the piggy bank.
class IOpenPiggyBankCommand {
 public:
  virtual ~IOpenPiggyBankCommand() = default;
  virtual void Execute(std::string location = {}) = 0;  // where the player came from
};

}  // namespace qs::piggybank
