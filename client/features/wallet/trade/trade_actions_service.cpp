/*
 * Sends a feature's requests and unwraps the answers. The two failures differ: a list that can't
 * be loaded is logged and becomes nullopt, while a failed trade throws to the caller.
 */
#include "client/features/wallet/trade/trade_actions_service.h"

#include "api/shared/records.h"
#include "api/trade/client.h"
#include "base/log/log.h"
#include "client/core/network/data_router.h"

namespace qs::wallet {

Task<std::optional<TradeActionsService::TradeActionList>> TradeActionsService::GetTradeActions() {
  try {
    co_return (co_await _actions.TradeActionsGet(_displayTypes))->Actions;
  } catch (const OperationCancelledException&) {
    // Must precede the catch-all, which would log a cancellation as a failed load.
    throw;
  } catch (...) {
    Log::Warn(this, "{0}{1}", _warning, MessageOf(std::current_exception()));
  }
  co_return std::nullopt;
}

Task<rewards::UncollectedRewardList> TradeActionsService::Trade(std::vector<int> actionIds) {
  using Item = api::trade::TradeActionPerformRequestItem;
  std::vector<std::shared_ptr<const Item>> items;
  for (const int each : actionIds) items.push_back(std::make_shared<Item>(Item{.Id = each}));
  const auto answer =
      co_await _performing.TradeActionsPerformPost({.ActionsToPerform = std::move(items)}, std::nullopt);
  // Published before returning, so the new balances go out before the caller gets its rewards.
  _router.Publish<api::shared::IPlayer>(answer->User);
  co_return answer->Rewards;
}

}  // namespace qs::wallet
