#pragma once

#include <memory>

#include "base/callback.h"

namespace qs::missions {
struct Mission;
}

namespace qs::persistence_missions {

// The payload of the popup that shows a mission over the open game.
struct PersistenceSlotViewModel {
  std::shared_ptr<missions::Mission> Mission;
  Action CloseAction;  // optional; runs when the player closes the popup, but not when another popup replaces it

  bool IsLabOverdrive() const;
};

}  // namespace qs::persistence_missions
