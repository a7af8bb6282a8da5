#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "api/trade/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/wallet/trade/trade_actions_service.h"

namespace qs::errors {
class IErrorReporter;
}

namespace qs::jackpot_tower {

class JackpotTowerModel;

class JackpotTowerTradeActionsService final : public wallet::TradeActionsService {
 public:
  JackpotTowerTradeActionsService();
};

// What the player gets for his keys: an orb for four keys of the current tower, and other rewards for those that an
// ended tower has left him.
class JackpotTowerTradeModel final : public Model {
 public:
  static constexpr int KeysForAnOrb = 4;

  using TradeAction = std::shared_ptr<api::trade::ITradeAction>;

  void Initialize() override;
  void Reset() override;

  // Empty before the first answer.
  const std::vector<TradeAction>& TradeActions() const { return _actions; }
  // The currency of the keys that can be converted; empty if there is none.
  const std::string& ConversionCurrency() const { return _conversionCurrency; }

  // After a failure, the former actions stay.
  Task<> RefreshTradeActions();
  bool IsRefreshing() const { return _refreshes > 0; }

  // What the orb can contain.
  rewards::RewardList GetRewardsForJackpotTowerOrbTrade() const;
  // These return null if there is no such action.
  TradeAction GetJackpotTowerOrbTradeAction(const std::string& collectableCurrency) const;
  // The conversion that takes the most of these keys.
  TradeAction GetConversionTradeAction(std::int64_t specialKeyCount) const;

  // Both throw if the request fails. The backend may have traded all the same.
  Task<rewards::UncollectedRewardList> Trade(int tradeActionId);
  // Performs the action that GetConversionTradeAction returns. Throws InvalidOperationException if there is none.
  Task<> TradeCurrency(std::int64_t specialKeyCount);

 private:
  void OnTowerExpired();

  JackpotTowerTradeActionsService& _service = Inject<JackpotTowerTradeActionsService>();
  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();

  std::vector<TradeAction> _actions;
  std::string _conversionCurrency;
  int _refreshes = 0;  // running now
};

}  // namespace qs::jackpot_tower
