#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/charms/trade/charm_boost_reward.h"

namespace qs::account {
class IUserModel;
}
namespace qs::app {
class ICatchUp;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::wallet {
enum class CurrencyType;
class IUncollectedOrbWalletModel;
class IWalletsModel;
}  // namespace qs::wallet

namespace qs::charms {

// Announces what the boosts of charms bring. The backend has already credited it.
class CharmBoostRewardsService final : public Model {
 public:
  void Initialize() override;

  Event<const CharmBoostRewardList&> CharmBoostRewardsReceived;

  // Lets the counters follow. Call it when the rewards are shown. During a round, coins are counted at its end.
  void SynchroniseRewards(const CharmBoostRewardList& rewards);
  // The counters leave the rewards out while the result exists, whatever else they count.
  [[nodiscard]] std::vector<std::shared_ptr<void>> Withhold(const CharmBoostRewardList& rewards);
  // For rewards that no game shows, because the player has left it or the charms' art is missing.
  void CountUnseenRewards(const CharmBoostRewardList& rewards);

 private:
  void OnSpinBoosted(const std::shared_ptr<api::charms::ICharmSpinBoostPush>& push);
  void OnSocketProgress(const std::shared_ptr<api::charms::ICharmSocketProgressPush>& push);
  Task<> AnnounceWithBalances(CharmBoostRewardList rewards);
  void Announce(const CharmBoostRewardList& rewards);
  void CountOrbs(const CharmBoostRewardList& rewards);

  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  account::IUserModel& _user = Inject<account::IUserModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  wallet::IUncollectedOrbWalletModel& _orbs = Inject<wallet::IUncollectedOrbWalletModel>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();

  int _uncountedOrbs = 0;  // the queued amounts: each round's orbs are one
};

}  // namespace qs::charms
