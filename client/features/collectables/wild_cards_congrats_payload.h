#pragma once

#include "base/callback.h"

namespace qs::collectables {

// For the popup that congratulates the player on new wildcards.
struct WildCardsCongratsPayload {
  Action OnWildCardsCongratsClosed = nullptr;
  bool RefreshCollectables = false;
};

}  // namespace qs::collectables
