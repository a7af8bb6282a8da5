#pragma once

#include <string>

namespace qs::zarnel {

// Opens the screen of the strikes, if they are available.
class IOpenZarnelStrikesCommand {
 public:
  virtual ~IOpenZarnelStrikesCommand() = default;
  virtual void Execute(std::string location = {}) = 0;  // where the player came from
};

}  // namespace qs::zarnel
