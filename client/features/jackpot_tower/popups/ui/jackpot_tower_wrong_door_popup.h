#pragma once

#include "base/task.h"
#include "client/features/jackpot_tower/home/jackpot_tower_rewards_display_view.h"
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"

namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IDiamondTradeAnalyticsModel;
class IDiamondWalletModel;
}  // namespace qs::wallet

namespace qs::jackpot_tower {

class JackpotTowerAnalyticsModel;
class JackpotTowerModel;

class JackpotTowerWrongDoorPopupView final : public views::RootView {
 public:
  Event<> GetMoreDiamondsClicked;

  Ref<Button> GiveUpButton{"_giveUpButton"};
  Ref<Button> RetryButton{"_retryButton"};
  Ref<wallet::DiamondTradeButtonsItemView> DiamondTrade{"_diamondTradeButtonsItemView"};
  Ref<GameObject> LoadingSpinner{"_loadingSpinner"};
  Ref<JackpotTowerRewardsDisplayView> RewardsDisplay{"_rewardsDisplayView"};

  void Initialize() override;

  // Nothing can be chosen while the spinner turns.
  void SetLoadingSpinner(bool isShown);
};

// Shows what the player loses unless he pays for another try. Once he has answered whether he wants to spend the
// diamonds, the popup opens again with his answer as its payload.
class JackpotTowerWrongDoorPopupPresenter final : public views::BasePresenter<JackpotTowerWrongDoorPopupView>,
                                                  public views::IPayloadReceiver<wallet::DiamondTradeStatus> {
 public:
  void SetPayload(wallet::DiamondTradeStatus status) override { _answer = status; }
  void Initialize() override;

 protected:
  void OnTransitionInFinished() override;

 private:
  // False if the run has ended or gone on meanwhile.
  bool IsFloorLost() const;
  void ConfigureDiamondTrade(std::int64_t balance);
  void OpenGiveUpConfirmation();
  void OpenDiamondsShop();
  void AskForConsent();
  Task<> RetryFloor();

  wallet::IDiamondWalletModel& _diamonds = Inject<wallet::IDiamondWalletModel>();
  wallet::ITradeDiamondCommand& _confirmation = Inject<wallet::ITradeDiamondCommand>();
  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  JackpotTowerAnalyticsModel& _analytics = Inject<JackpotTowerAnalyticsModel>();
  wallet::IDiamondTradeAnalyticsModel& _tradeAnalytics = Inject<wallet::IDiamondTradeAnalyticsModel>();
  wallet::DiamondTradeStatus _answer = wallet::DiamondTradeStatus::Unknown;
};

}  // namespace qs::jackpot_tower
