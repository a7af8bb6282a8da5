/*
 * Connects the orb wallet to its inputs. Initialize subscribes to the push events and to the
 * uncollected rewards, and the handlers report through the callbacks of the wallet service
 * interface. No count is kept here: a full count is computed afresh from the rewards model, and
 * additions are passed on as they come.
 */
#pragma once

#include <memory>

#include "api/charms/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/wallet/wallet_service.h"

namespace qs::network {
class IDataRouterService;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::zarnel {
class IZarnelStrikesAsyncRewardsModel;
}

namespace qs::wallet {

// Counts the orbs among the uncollected rewards, and announces those that push events bring before the next count.
class UncollectedOrbWalletService final : public Model, public IUncollectedOrbWalletService {
 public:
  void Initialize() override;

  Seq<api::shared::RewardSourceType> RewardSources() const override;

 private:
  void OnRewardsUpdated();
  void OnEventAction(const std::shared_ptr<api::shared::IEventActionTriggered>& action);
  void OnSpinBoosted(const std::shared_ptr<api::charms::ICharmSpinBoostPush>& boost);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  // Decides whether strike rewards are among the sources.
  zarnel::IZarnelStrikesAsyncRewardsModel& _asyncStrikeRewards = Inject<zarnel::IZarnelStrikesAsyncRewardsModel>();
};

}  // namespace qs::wallet
