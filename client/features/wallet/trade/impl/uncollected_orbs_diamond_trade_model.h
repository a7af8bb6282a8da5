/*
 * Declares the view of the diamond trades that shows just orbs. It keeps no list of its own, so
 * offers are worked out from the trade model's current actions at each call.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/wallet/trade/uncollected_orbs_diamond_trade_model.h"

namespace qs::app {
class IFeatureFlagsModel;
}

namespace qs::wallet {

class UncollectedOrbsDiamondTradeModel final : public Model, public IUncollectedOrbsDiamondTradeModel {
 public:
  Offers GetTradingCostsForOrbs() const override;
  std::shared_ptr<IPromise<>> Trade(int actionId) override;

 private:
  IDiamondTradeModel& _trades = Inject<IDiamondTradeModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
};

}  // namespace qs::wallet
