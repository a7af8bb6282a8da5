#pragma once

#include <cstdint>
#include <memory>

#include "api/bonuses/forward.h"
#include "base/container.h"
#include "base/event.h"
#include "base/task.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/rewards/reward_types.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::bonuses {
class IBonusService;
}
namespace qs::rewards {
class ITierRewardsModel;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IUncollectedOrbWalletModel;
}
namespace qs::zarnel {
class IZarnelStrikesModel;
}

namespace qs::offers {

class IFreeSpinService;

// Where a player who runs out of coins can get some. What already waits for him comes before the free coins.
class CoinSources final : public Object {
 public:
  CoinSources();
  void Reset() { _areTiersKnown = false; }

  Event<> Changed;

  // Opens the popup that leads to the best source.
  void OpenPopup(bool canLowerBet);
  bool HasBonusAndMilestoneCoins() const { return HasBonusReady() && HasMilestoneCoins(); }
  EngagementExtenstionBonusButtonStates GetLobbyButtonState(std::int64_t balance) const;
  // The free coins are for a player who has less than they would give. If he has more by now, the backend decides anew
  // whether they stay ready.
  Task<> CheckFreeCoins(std::int64_t balance);

 private:
  void OnUncollectedMilestones(int);

  bool HasBonusReady() const;
  bool HasMilestoneCoins() const;
  bool HasOrbs() const;
  bool HasStrikeCoins() const;
  bool HasCoinsFrom(rewards::RewardSourceType source) const;

  std::shared_ptr<api::bonuses::IOutOfCoinsBonus> FreeCoins() const;
  bool AreFreeCoinsReady() const;
  std::int64_t AmountOfFreeCoins() const;

  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  bonuses::IBonusService& _bonuses = Inject<bonuses::IBonusService>();
  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  wallet::IUncollectedOrbWalletModel& _orbs = Inject<wallet::IUncollectedOrbWalletModel>();
  zarnel::IZarnelStrikesModel& _strikes = Inject<zarnel::IZarnelStrikesModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IFreeSpinService& _freeSpins = Inject<IFreeSpinService>();
  bool _areTiersKnown = false;  // until then, milestone coins may wait that the client does not know of
};

}  // namespace qs::offers
