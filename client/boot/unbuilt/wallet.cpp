#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/wallet/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade_diamond_command.h"

namespace qs::app {
namespace {

class NoDiamondTrade final : public Object,
                             public wallet::ITradeDiamondBonusCommand,
                             public wallet::IDiamondTradeAnalyticsModel {
 public:
  std::shared_ptr<IPromise<wallet::DiamondTradeStatus>> Execute(std::int64_t) override {
    return FulfilledPromise(wallet::DiamondTradeStatus::Cancelled);
  }
  void LogGetMoreClicked(const std::string&) override {}
};

void BindWalletStandIns(Container& container) {
  container.Bind<NoDiamondTrade>()
      .As<wallet::ITradeDiamondBonusCommand, wallet::IDiamondTradeAnalyticsModel>()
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
