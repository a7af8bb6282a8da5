#pragma once

#include "client/features/collectables/wild_cards_congrats_payload.h"

namespace qs::rewards {

// Shows the player the wildcards that were just won. Does nothing while wildcards are switched off.
class IOpenWildCardsCollectionCommand {
 public:
  virtual ~IOpenWildCardsCollectionCommand() = default;
  virtual void Execute(collectables::WildCardsCongratsPayload payload) = 0;
};

}  // namespace qs::rewards
