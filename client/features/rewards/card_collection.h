#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/event.h"
#include "base/seq.h"

namespace qs::rewards {

// The player's collectable cards, as far as rewards concern them: rewards bring boxes of cards, and wildcards.
class ICardCollection {
 public:
  virtual ~ICardCollection() = default;

  // False without a running season, or while its pictures are missing.
  virtual bool IsAvailable() const = 0;
  Event<> AvailabilityChanged;

  virtual int CountUnopenedBoxes() const = 0;
  // Records boxes that the backend has already granted.
  virtual void AddBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>> boxes) = 0;
  // Fetches the boxes again.
  virtual void RefreshBoxes() = 0;
  // Keeps new wildcards until the player has seen them.
  virtual void AddWildCards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> wildCards) = 0;

  // Opens the home of the cards, unless the season has ended.
  virtual void OpenHome() = 0;
  // The player goes home by the button of the reveal, where he will see his new wildcards.
  virtual void OnHomeButtonClickedInReveal() = 0;
};

}  // namespace qs::rewards
