#pragma once

#include <memory>
#include <string>

#include "base/ordered_map.h"
#include "base/promise.h"
#include "client/features/wallet/trade/diamond_trade_model.h"

namespace qs::wallet {

struct OrbDiamondTradeActionData : DiamondTradeActionData {
  std::string OrbName;
  int OrbId = 0;
};

// Sells rare orbs for diamonds.
class IUncollectedOrbsDiamondTradeModel {
 public:
  using Offers = OrderedMap<std::string, OrbDiamondTradeActionData>;  // by the orb's asset id

  virtual ~IUncollectedOrbsDiamondTradeModel() = default;

  virtual Offers GetTradingCostsForOrbs() const = 0;
  // Spends the diamonds. The orb then waits among the uncollected rewards.
  virtual std::shared_ptr<IPromise<>> Trade(int actionId) = 0;
};

}  // namespace qs::wallet
