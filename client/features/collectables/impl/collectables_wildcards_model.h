/*
 * Declares the model behind upgrading an item with a wildcard. The upgrade is sent to the backend,
 * its rewards are kept for the views to read, and if there are any the player is fetched again.
 * Clearing the rewards also tells an upgrade still under way that nobody waits for them.
 */
#pragma once

#include "client/features/collectables/wildcards_model.h"

namespace qs::account {
class IUserService;
}
namespace qs::app {
class ICatchUp;
}
namespace qs::api::collectables {
class ICollectablesApi;
}
namespace qs::network {
class IMeridialService;
}

namespace qs::collectables {

class CollectablesManager;

class CollectablesWildcardsModel final : public app::BaseFeatureModel<IWildcardsModel> {
 public:
  CollectablesWildcardsModel() : BaseFeatureModel("feature_wild_card") {}

  void Initialize() override;

  std::vector<std::shared_ptr<api::collectables::IUnopenedWildcard>> Wildcards() const override;
  Task<> UpgradeItemWithWildcard(int itemId, std::int64_t wildcardId, CancellationToken token) override;
  const Rewards& GetUpgradeRewards() const override { return _upgradeRewards; }
  void ClearUpgradeRewards() override;

 private:
  Task<> FetchPlayer();

  api::collectables::ICollectablesApi& _api = Inject<api::collectables::ICollectablesApi>();
  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  CollectablesManager& _store = Inject<CollectablesManager>();
  account::IUserService& _user = Inject<account::IUserService>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  Rewards _upgradeRewards;
  // An upgrade notes the count before its request and compares it afterwards: 4 before and 5 after
  // means a clear came in between, so the rewards are not stored.
  int _clearings = 0;
};

}  // namespace qs::collectables
