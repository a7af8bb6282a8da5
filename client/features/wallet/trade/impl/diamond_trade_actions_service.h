#pragma once

#include <optional>

#include "base/container.h"
#include "client/features/wallet/trade/diamond_trade_model.h"

namespace qs::api::trade {
class ITradeActionsApi;
class ITradeActionsPerformApi;
}  // namespace qs::api::trade
namespace qs::network {
class IDataRouterService;
}

namespace qs::wallet {

// Asks the backend for the trade actions, and to perform one.
class DiamondTradeActionsService final : public Object {
 public:
  // Nullopt if the request fails.
  Task<std::optional<IDiamondTradeModel::TradeActionList>> GetTradeActions();
  // Publishes the player's new balances.
  Task<> Trade(int actionId);

 private:
  api::trade::ITradeActionsApi& _actions = Inject<api::trade::ITradeActionsApi>();
  api::trade::ITradeActionsPerformApi& _performing = Inject<api::trade::ITradeActionsPerformApi>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
};

}  // namespace qs::wallet
