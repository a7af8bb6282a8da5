#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/promise.h"

namespace qs::rewards {

using api::shared::AllocatedItemType;
using api::shared::IAllocatedItem;
using AllocatedItemList = std::vector<std::shared_ptr<const IAllocatedItem>>;

// The player's items that last for a limited time or a limited number of uses: multipliers, unlocks, free spins.
// Every list from the backend replaces the previous one.
class IAllocatedItemsModel {
 public:
  virtual ~IAllocatedItemsModel() = default;

  Event<> OnItemsUpdated;  // after every new list and every removal
  Event<> OnItemExpired;   // an item's period has run out; the list still holds it, and is fetched again next

  // The item that expires first comes first; items without an expiry time come last. An item's GetSecondsToExpire
  // follows the game clock, and is negative once the time has passed.
  virtual const AllocatedItemList& AllocatedItems() const = 0;

  // These three do not tell the backend. They let a screen show that an item was used before the next list arrives.
  // That list is fetched as soon as no round runs, except after a removal of labels.
  virtual void RemoveAllItems(AllocatedItemType type) = 0;
  virtual void RemoveAllItems(AllocatedItemType type, const std::string& internalName) = 0;
  virtual void RemoveAllItemsWithExclusion(AllocatedItemType type, const std::vector<std::string>& namesToKeep) = 0;

  // Fetches the items again. The promise is fulfilled after OnItemsUpdated.
  virtual std::shared_ptr<IPromise<>> UpdateAllocatedItems() = 0;
  // Tells the backend that the player has seen these items. Its response replaces the list.
  virtual void UpdateAllocatedItemsSeen(const AllocatedItemList& items) = 0;
};

}  // namespace qs::rewards
