#pragma once

#include <memory>

namespace qs::missions {
struct Mission;
}

namespace qs::persistence_missions {

struct PersistenceSlotViewModel;

// Opens the popup of a persistence mission.
class IOpenPersistenceGamePopupCommand {
 public:
  virtual ~IOpenPersistenceGamePopupCommand() = default;

  // Opens the space map.
  virtual void Execute(std::shared_ptr<missions::Mission> mission) = 0;
  // Opens the list of objectives.
  virtual void Execute(PersistenceSlotViewModel mission) = 0;
};

}  // namespace qs::persistence_missions
