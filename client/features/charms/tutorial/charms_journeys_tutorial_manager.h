#pragma once

#include "client/features/tutorials/journeys_tutorial_manager_base.h"

namespace qs::charms {

// Leads a new player from the hub's welcome through a first summon to the boost of his charm in a game. The last two
// steps are in the game.
class ICharmsJourneysTutorialManager : public virtual tutorials::IJourneysTutorialManagerBase {
 public:
  // Whether the player has left the tutorial in a game. The hub can't continue it there, only end it.
  virtual bool ShouldOpenResumptionPopup() const = 0;
  virtual void OpenResumptionPopup() = 0;
};

}  // namespace qs::charms
