#pragma once

namespace qs::views {

// What the back key does where there is nothing to go back to.
class IApplicationQuitCommand {
 public:
  virtual ~IApplicationQuitCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::views
