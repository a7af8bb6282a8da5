#pragma once

#include "base/task.h"

namespace qs::notices::gdpr {

class ICheckGdprStatusCommand {
 public:
  virtual ~ICheckGdprStatusCommand() = default;
  // Completes when the player may continue to the lobby.
  virtual Task<> Execute() = 0;
};

}  // namespace qs::notices::gdpr
