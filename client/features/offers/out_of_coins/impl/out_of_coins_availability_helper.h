/*
 * Declares the helper that tells whether an out-of-coins bonus can be offered. It holds no state
 * besides the injected models, so each call answers for the present moment and two calls in a row
 * may differ.
 */
#pragma once

#include "base/container.h"
#include "client/features/offers/out_of_coins_availability_helper.h"

namespace qs::app {
class IServerTimeProvider;
}
namespace qs::bonuses {
class IBonusModel;
}
namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::rewards {
class ITierRewardsModel;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::shop {
class IDripPackageModel;
}
namespace qs::slots {
class IGamesStorage;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::offers {

class IOutOfCoinsModel;

class OutOfCoinsAvailabilityHelper final : public Object, public IOutOfCoinsAvailabilityHelper {
 public:
  // The popup is an output that is set whatever the result. The return value tells whether that
  // popup comes with a bonus.
  bool IsOutOfCoinsBonusAvailable(std::shared_ptr<const views::ViewDefinition>& popup) override;
  // Needs no bet configuration, since it takes the minimum bet from the games storage and not from
  // the slot player.
  bool IsUserBalanceBellowServerMinBet() override;
  // Asks HasFeatureRewards first and goes through the list of uncollected rewards only if that
  // finds nothing.
  bool UserHasUncollectedRewards() override;

 private:
  // Takes the place of the server minimum when V3 is off.
  bool IsUserBalanceBelowCurrentSlotMinBet();
  // A live-ops event, the drip package, the bonus game or a milestone has something to collect.
  bool HasFeatureRewards();

  IOutOfCoinsModel& _outOfCoins = Inject<IOutOfCoinsModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  shop::IDripPackageModel& _dripPackages = Inject<shop::IDripPackageModel>();
  bonuses::IBonusModel& _bonuses = Inject<bonuses::IBonusModel>();
  rewards::ITierRewardsModel& _tierRewards = Inject<rewards::ITierRewardsModel>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  slots::IUnifiedPlayer& _slotPlayer = Inject<slots::IUnifiedPlayer>();
  slots::IGamesStorage& _games = Inject<slots::IGamesStorage>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
};

}  // namespace qs::offers
