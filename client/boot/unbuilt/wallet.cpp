/*
 * Stands in for diamond trading with one class that serves the trade commands, the analytics and
 * the uncollected orbs model. There are no offers, and the log calls do nothing. The two ways to
 * trade end differently: Execute fulfils its promise with Cancelled, while Trade fails its
 * promise. BindWalletStandIns registers the class under these interfaces, and kWallet passes that
 * function on with the unbuilt names.
 */
#include "base/container.h"
#include "base/not_implemented_exception.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/wallet/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade_diamond_command.h"
#include "client/features/wallet/uncollected_orbs_diamond_trade_model.h"

namespace qs::app {
namespace {

class NoDiamondTrade final : public Object,
                             public wallet::ITradeDiamondBonusCommand,
                             public wallet::IDiamondTradeAnalyticsModel,
                             public wallet::IUncollectedOrbsDiamondTradeModel {
 public:
  // Cancelled is an ordinary result, so the caller's error path is not taken.
  std::shared_ptr<IPromise<wallet::DiamondTradeStatus>> Execute(std::int64_t, bool) override {
    return FulfilledPromise(wallet::DiamondTradeStatus::Cancelled);
  }
  void LogGetMoreClicked(const std::string&) override {}
  void LogGetMoreClickedFromUrv(const std::string&) override {}
  Offers GetTradingCostsForOrbs() const override { return {}; }
  // GetTradingCostsForOrbs() is empty, so there is no offer to trade. A call that still comes gets
  // an error and not a false success.
  std::shared_ptr<IPromise<>> Trade(int) override {
    return FailedPromise(std::make_exception_ptr(NotImplementedException("Diamonds cannot be traded yet")));
  }
};

void BindWalletStandIns(Container& container) {
  container.Bind<NoDiamondTrade>()
      .As<wallet::ITradeDiamondCommand, wallet::ITradeDiamondBonusCommand, wallet::IDiamondTradeAnalyticsModel,
          wallet::IUncollectedOrbsDiamondTradeModel>()
      .IfUnbound();
}

const Unbuilt kWallet({
    .Bindings = {"StashesApi", "StashesModel", "DiamondTradeInstaller"},
    .LoadingSteps = {"DiamondTradeModel", "StashesModel"},
    .Handlers = {"DiamondCurrencyTutorialPopupHandler"},
    .Views = {"DiamondTradeConfirmationBonusPopup", "DiamondTradeTutorialIntroView", "DiamondTradeTutorialInfoView",
              "DiamondTradeConfirmationPopup"},
    .StandIns = BindWalletStandIns,
});

}  // namespace
}  // namespace qs::app
