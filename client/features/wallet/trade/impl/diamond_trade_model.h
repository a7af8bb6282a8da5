/*
 * Declares the model that lists, looks up and performs diamond trades. It depends on the trade
 * service, the feature flags and the diamond wallet, which are injected when it is built.
 */
#pragma once

#include <map>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/wallet/trade/diamond_trade_model.h"

namespace qs::app {
class IFeatureFlagsModel;
}

namespace qs::wallet {

class DiamondTradeActionsService;
class IDiamondWalletModel;

class DiamondTradeModel final : public Model, public IDiamondTradeModel {
 public:
  void Reset() override;

  const TradeActionList& TradeActions() const override { return _actions; }
  Task<> Startup() override;

  std::optional<DiamondTradeActionData> GetActionData(std::string_view displayType) const override;
  std::optional<DiamondTradeActionData> GetActionData(int actionId) const override;

  Task<> Trade(int actionId) override;

 private:
  // Member is a pointer to a data member of the action record, so one search serves both the id
  // and the display type. The body is in the .cpp, so it can be used there alone.
  template <class Member, class Value>
  std::optional<DiamondTradeActionData> Find(Member member, const Value& value) const;

  TradeActionList _actions;
  // A finished task stays until the next trade of the same action replaces it or Reset clears the
  // map.
  std::map<int, Task<>> _running;  // the latest trade of each action
  DiamondTradeActionsService& _service = Inject<DiamondTradeActionsService>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  IDiamondWalletModel& _diamonds = Inject<IDiamondWalletModel>();
};

}  // namespace qs::wallet
