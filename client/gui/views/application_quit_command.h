#pragma once

namespace qs::views {

// Run by the back key when there is nothing to go back to.
class IApplicationQuitCommand {
 public:
  virtual ~IApplicationQuitCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::views
