/*
 * Talks to the trade endpoints for diamonds: it fetches the actions of two display types and
 * performs a single action by its id. Loading turns a failure into an empty optional, while a
 * failed trade reaches the caller as an exception.
 */
#include "client/features/wallet/trade/impl/diamond_trade_actions_service.h"

#include "api/shared/records.h"
#include "api/trade/client.h"
#include "base/log/log.h"
#include "client/core/network/data_router.h"

namespace qs::wallet {

Task<std::optional<IDiamondTradeModel::TradeActionList>> DiamondTradeActionsService::GetTradeActions() {
  try {
    co_return (co_await _actions.TradeActionsGet({"premium_mission", "urv_reward_pack"}))->Actions;
  } catch (...) {
    // The error ends here. The caller gets nullopt, which it can tell from a list that loaded but
    // is empty.
    Log::Warn(this, "{0}", MessageOf(std::current_exception()));
  }
  co_return std::nullopt;
}

Task<> DiamondTradeActionsService::Trade(int actionId) {
  using api::trade::TradeActionPerformRequestItem;
  const auto action = std::make_shared<TradeActionPerformRequestItem>(TradeActionPerformRequestItem{.Id = actionId});
  const auto answer = co_await _performing.TradeActionsPerformPost({.ActionsToPerform = {{action}}}, std::nullopt);
  if (answer->User) _router.Publish<api::shared::IPlayer>(answer->User);
}

}  // namespace qs::wallet
