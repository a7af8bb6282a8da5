#pragma once

#include <string>

namespace qs::missions {

// Opens the progress pack's screen, or tells the player that the pack has ended.
class IOpenMissionProgressPackMainViewCommand {
 public:
  virtual ~IOpenMissionProgressPackMainViewCommand() = default;
  virtual void Execute(std::string location = {}) = 0;  // where the player came from
};

}  // namespace qs::missions
