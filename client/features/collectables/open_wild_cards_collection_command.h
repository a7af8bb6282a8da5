#pragma once

#include "client/features/collectables/wild_cards_congrats_payload.h"

namespace qs::collectables {

// Shows the player the wildcards that were just won. Does nothing while wildcards are switched off.
class IOpenWildCardsCollectionCommand {
 public:
  virtual ~IOpenWildCardsCollectionCommand() = default;
  virtual void Execute(WildCardsCongratsPayload payload) = 0;
};

}  // namespace qs::collectables
