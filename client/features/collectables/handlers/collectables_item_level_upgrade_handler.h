#pragma once

#include <memory>
#include <vector>

#include "base/callback.h"
#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::collectables {

class ICollectablesAlbumUpgradeModel;
class ICollectablesModel;
class Item;

// Acts when cards of the current set have the points for their next level, unless such an upgrade is already under way.
class CollectablesItemLevelUpgradeHandler final : public Object, public popups::IHandler {
 public:
  using Items = std::vector<std::shared_ptr<Item>>;

  explicit CollectablesItemLevelUpgradeHandler(Callback<const Items&> onUpgradable)
      : _onUpgradable(std::move(onUpgradable)) {}

  bool TryExecuteAction() override;

  // What the last try found.
  const Items& UpgradableItems() const { return _upgradableItems; }

 private:
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  const Callback<const Items&> _onUpgradable;
  Items _upgradableItems;
};

}  // namespace qs::collectables
