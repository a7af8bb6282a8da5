#pragma once

namespace qs::slots {

// Leaves the open game because the player asked to.
class IExitGameCommand {
 public:
  virtual ~IExitGameCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::slots
