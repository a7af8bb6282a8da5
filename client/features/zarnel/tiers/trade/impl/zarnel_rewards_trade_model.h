/*
 * Keeps the price of the next milestone and the unlock in progress, and leaves the requests to the
 * service.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/zarnel/tiers/trade/zarnel_rewards_trade_model.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::zarnel {

class ZarnelRewardsTradeService;

class ZarnelRewardsTradeModel final : public Model, public IZarnelRewardsTradeModel {
 public:
  void Reset() override;

  bool CanUnlockMilestoneWithDiamonds() const override;
  bool HasEnoughDiamondsToUnlock() const override;
  std::int64_t TradeCost() const override { return _tradeCost; }
  Task<std::int64_t> RefreshZarnelRewardCost() override;
  Task<> UnlockZarnelMilestone() override;

 private:
  std::int64_t _tradeCost = 0;
  // Number of the latest refresh. An answer becomes the price only if its number is still this
  // one, so a slow old answer cannot replace a newer price.
  int _refreshes = 0;
  // Starts as finished, so that the first unlock sends a request.
  Task<> _unlocking = Task<>::FromResult();
  ZarnelRewardsTradeService& _service = Inject<ZarnelRewardsTradeService>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

}  // namespace qs::zarnel
