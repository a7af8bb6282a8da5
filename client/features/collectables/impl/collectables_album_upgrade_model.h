/*
 * Declares the model that upgrades item levels, items and whole sets. Its one piece of state is
 * the list of upgradable item ids, filled by SetItemsWithUpgradableItemLevel and emptied by Reset
 * or as soon as the request of UpgradeItemLevels has ended.
 */
#pragma once

#include <vector>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"

namespace qs::api::collectables {
class ICollectablesApi;
}
namespace qs::network {
class IMeridialService;
}

namespace qs::collectables {

class CollectablesManager;

class CollectablesAlbumUpgradeModel final : public Model, public ICollectablesAlbumUpgradeModel {
 public:
  void Reset() override { _upgradableItemIds.clear(); }

  void SetItemsWithUpgradableItemLevel(const std::vector<std::shared_ptr<Item>>& items) override;
  // True from the moment a non-empty list is set until the ids are cleared; the backend is not
  // asked.
  bool CanUpgradeItemLevels() const override { return !_upgradableItemIds.empty(); }
  Task<Rewards> UpgradeItemLevels(int currentSetId) override;
  Task<Rewards> UpgradeItems(std::vector<int> itemIds) override;
  Task<Rewards> UpgradeSet(int setId) override;
  Task<> ReplaySet(int setId) override;

 private:
  // The upgrade's response does not bring the new balances.
  Task<> FetchPlayer();

  api::collectables::ICollectablesApi& _api = Inject<api::collectables::ICollectablesApi>();
  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  CollectablesManager& _store = Inject<CollectablesManager>();
  std::vector<int> _upgradableItemIds;
};

}  // namespace qs::collectables
