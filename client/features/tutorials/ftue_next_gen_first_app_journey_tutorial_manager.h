#pragma once

namespace qs::tutorials {

// Leads a new player through the first day.
class IFtueNextGenFirstAppJourneyTutorialManager {
 public:
  virtual ~IFtueNextGenFirstAppJourneyTutorialManager() = default;
  // Whether the player's first milestone gets a banner of its own.
  virtual bool CanShowMilestoneTutorialStep() const = 0;
};

}  // namespace qs::tutorials
