#include "client/features/zarnel/tiers/trade/impl/zarnel_rewards_trade_model.h"

#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/tiers/trade/impl/zarnel_rewards_trade_service.h"

namespace qs::zarnel {

void ZarnelRewardsTradeModel::Reset() {
  _tradeCost = 0;
  _unlocking = Task<>::FromResult();
}

bool ZarnelRewardsTradeModel::CanUnlockMilestoneWithDiamonds() const {
  return _featureFlags.IsFeatureEnabled(app::FeatureFlags::ShowDiamonds);
}

bool ZarnelRewardsTradeModel::HasEnoughDiamondsToUnlock() const {
  return _wallets.DisplayBalance(wallet::CurrencyType::Diamonds) >= _tradeCost;
}

Task<std::int64_t> ZarnelRewardsTradeModel::RefreshZarnelRewardCost() {
  if (!CanUnlockMilestoneWithDiamonds()) co_return 0;
  _tradeCost = 0;  // the backend may by now charge another price
  const int thisRefresh = ++_refreshes;
  const std::int64_t cost = co_await _service.GetZarnelRewardCost();
  if (thisRefresh == _refreshes) _tradeCost = cost;
  co_return cost;
}

// A player who closes the screen and returns joins the unlock that is still running, or he would pay for two.
Task<> ZarnelRewardsTradeModel::UnlockZarnelMilestone() {
  if (_unlocking.IsDone()) _unlocking = _service.UnlockZarnelMilestone();
  return _unlocking;
}

}  // namespace qs::zarnel
