#pragma once

#include <memory>
#include <vector>

#include "base/collections/bindable_property.h"

namespace qs::missions {
struct Mission;
}

namespace qs::persistence_missions {

// The missions that progress while a slot is played.
class IPersistenceModel {
 public:
  virtual ~IPersistenceModel() = default;

  Event<std::shared_ptr<missions::Mission>> PersistenceMissionCompleted;

  virtual const std::vector<std::shared_ptr<missions::Mission>>& AllActivePersistenceMissions() const = 0;
  // The mission of the open game, or null.
  virtual collections::IBindableProperty<std::shared_ptr<missions::Mission>>& CurrentPersistenceMission() = 0;
  // Forgets which game was open. The current mission stays.
  virtual void ResetCurrentPersistenceGame() = 0;
};

}  // namespace qs::persistence_missions
