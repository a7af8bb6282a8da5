#pragma once

#include "base/container.h"

namespace qs::app {
class IPersistentStoreModel;
}

namespace qs::collectables {

class ICollectablesModel;
class Item;

// Remembers on this device which letters of the jackpot set the player has seen light up.
class CollectablesJackpotItemUpgradeHelper final : public Object {
 public:
  // Whether a letter was won and not seen yet.
  bool IsJackpotItemUpgradeAvailable() const;
  bool IsItemUpgradeSeen(const Item& item) const;
  void SetItemUpgradeSeen(const Item& item);

 private:
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
};

}  // namespace qs::collectables
