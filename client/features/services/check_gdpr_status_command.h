#pragma once

#include "base/task.h"

namespace qs::services {

class ICheckGdprStatusCommand {
 public:
  virtual ~ICheckGdprStatusCommand() = default;
  // Ends once the player may go on to the lobby.
  virtual Task<> Execute() = 0;
};

}  // namespace qs::services
