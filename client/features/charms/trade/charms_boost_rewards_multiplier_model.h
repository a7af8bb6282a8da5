/*
 * Declares the model that tells which multiplier a type of mission has and that announces the
 * extras it brings. Completed objectives arrive through an event of the missions model, to which
 * Initialize subscribes, so nothing is announced before that call. Apart from its event, the class
 * holds just references to other models.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/charms/charms_boost_rewards_multiplier_model.h"
#include "client/features/charms/trade/charm_boost_reward.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/reward_types.h"

namespace qs::app {
class IServerTimeProvider;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::charms {

class CharmSocketModel;

// The multiplier of mission rewards that a charm's boost grants, and what it adds to them.
class CharmsBoostRewardsMultiplierModel final : public Model, public ICharmsBoostRewardsMultiplierModel {
 public:
  void Initialize() override;

  // Raised when the player completes an objective of a daily mission.
  Event<const CharmBoostRewardList&> BoostRewardsReceived;

  // Null if no boost runs or no unexpired item names this type, compared with its exact case. With
  // ignoreEqualOneMultiplier, also null if the item found multiplies by exactly 1.
  std::shared_ptr<const api::shared::IAllocatedItem> GetMissionAllocatedItemRewardMultiplier(
      const std::string& missionDisplayType, bool ignoreEqualOneMultiplier) const override;

 private:
  void OnObjectivesCompleted(const missions::ObjectiveList& objectives);
  void AnnounceExtras(const api::shared::IAllocatedItem& item, const missions::Objective& objective);
  void Synchronise(rewards::RewardType type);

  CharmSocketModel& _socket = Inject<CharmSocketModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

}  // namespace qs::charms
