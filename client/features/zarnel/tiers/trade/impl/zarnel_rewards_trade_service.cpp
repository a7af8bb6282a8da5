/*
 * Turns the backend's answers into a diamond price and a published player. A failed request throws
 * to the caller.
 */
#include "client/features/zarnel/tiers/trade/impl/zarnel_rewards_trade_service.h"

#include <algorithm>

#include "api/shared/records.h"
#include "api/zarnel_rewards/client.h"
#include "base/log/log.h"
#include "client/core/network/data_router.h"

namespace qs::zarnel {

Task<std::int64_t> ZarnelRewardsTradeService::GetZarnelRewardCost() {
  const auto answer = co_await _api.GetMilestoneCosts();
  const auto cost = std::ranges::find_if(
      answer->Costs, [](const auto& each) { return each->Subtype == api::shared::CostSubtype::Diamonds; });
  // Only the first diamond cost counts: of 20 and 30 the price is 20, and if the first is 0, a
  // later one is not tried.
  if (cost != answer->Costs.end() && (*cost)->Amount != 0) co_return (*cost)->Amount;
  Log::Warn(this, "No Milestone Cost Found for Trade");
  co_return 0;
}

Task<> ZarnelRewardsTradeService::UnlockZarnelMilestone() {
  const auto answer = co_await _api.UnlockMilestone();
  _router.Publish<api::shared::IPlayer>(answer->User);
}

}  // namespace qs::zarnel
