#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/trade/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/features/rewards/reward_types.h"

namespace qs::api::trade {
class ITradeActionsApi;
class ITradeActionsPerformApi;
}  // namespace qs::api::trade
namespace qs::network {
class IDataRouterService;
}

namespace qs::wallet {

// Asks the backend for a feature's trade actions, and to perform them. The feature derives from this and names the
// display types of its actions.
class TradeActionsService : public Object {
 public:
  using TradeActionList = std::vector<std::shared_ptr<api::trade::ITradeAction>>;

  // Nullopt if the request fails.
  Task<std::optional<TradeActionList>> GetTradeActions();
  // Publishes the player's new balances, and returns what the backend granted. After a failure the backend may have
  // performed the actions all the same, which is also why a trade cannot be cancelled.
  Task<rewards::UncollectedRewardList> Trade(std::vector<int> actionIds);

 protected:
  // The warning precedes the error's message in the log if the actions can't be loaded.
  explicit TradeActionsService(std::vector<std::string> displayTypes, std::string warning = "")
      : _displayTypes(std::move(displayTypes)), _warning(std::move(warning)) {}

 private:
  const std::vector<std::string> _displayTypes;
  const std::string _warning;
  api::trade::ITradeActionsApi& _actions = Inject<api::trade::ITradeActionsApi>();
  api::trade::ITradeActionsPerformApi& _performing = Inject<api::trade::ITradeActionsPerformApi>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
};

}  // namespace qs::wallet
