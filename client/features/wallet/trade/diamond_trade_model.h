#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "api/trade/forward.h"
#include "base/task.h"

namespace qs::wallet {

// Something that the backend sells for diamonds.
struct DiamondTradeActionData {
  std::int64_t Cost = 0;
  int ActionId = 0;
  std::string ActionName;  // the action's display type
  bool HasEnoughDiamonds = false;
};

// The backend's trade actions for diamonds.
class IDiamondTradeModel {
 public:
  using TradeActionList = std::vector<std::shared_ptr<api::trade::ITradeAction>>;

  virtual ~IDiamondTradeModel() = default;

  // Empty until they are loaded, and while diamonds are switched off.
  virtual const TradeActionList& TradeActions() const = 0;
  // Loads the actions. If that fails, the previous ones stay.
  virtual Task<> Startup() = 0;

  // The first action of that display type. An action without a cost is not on offer.
  virtual std::optional<DiamondTradeActionData> GetActionData(std::string_view displayType) const = 0;
  virtual std::optional<DiamondTradeActionData> GetActionData(int actionId) const = 0;

  // Spends the diamonds. The caller must have the player's confirmation, and calls this once for it. While the backend
  // has not answered, another trade of the same action joins the first one: the player may have closed a slow popup and
  // started over.
  virtual Task<> Trade(int actionId) = 0;
};

}  // namespace qs::wallet
