#pragma once

namespace qs::tutorials {

// Leads a new player into the first game and through the first mission.
class IFtueNextGenFirstAppJourneyTutorialManager {
 public:
  virtual ~IFtueNextGenFirstAppJourneyTutorialManager() = default;
  // Whether the player's first milestone gets a banner of its own.
  virtual bool CanShowMilestoneTutorialStep() const = 0;
};

}  // namespace qs::tutorials
