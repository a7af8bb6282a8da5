/*
 * Sells a respin for diamonds from within a popup. A click reaches OnBuyClicked, which spawns Buy;
 * Buy awaits the player's answer, then Collect and FetchMultipliers, and passes the result to the
 * models of the respin and the wheel. Events of the models lead to UpdateView instead, which
 * configures the view from their current values.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "api/bonuses/forward.h"
#include "base/task.h"
#include "client/features/daily_spin/respin/daily_respin_confirmation_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::bonuses {
class IBonusService;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::wallet {
class IDiamondTradeAnalyticsModel;
class IDiamondWalletModel;
class ITradeDiamondCommand;
class IWalletsModel;
}  // namespace qs::wallet

namespace qs::daily_spin {

class IDailySupremeSpinAnalyticsModel;

// Buys respins. Once the player has confirmed the price, the purchase goes on even if the popup closes.
class DailyRespinConfirmationPresenter final : public views::BasePresenter<DailyRespinConfirmationSubview> {
 public:
  void Initialize() override;

 private:
  void OnRespinUpdate(DailyRespinState state);
  void OnBonusDataUpdated();
  void UpdateView();
  void OnGetMoreClicked(const std::string& actionName);
  void OnBuyClicked(wallet::DiamondTradeActionType, bool needsToWaitForCollection);

  Task<> Buy(bool needsToWaitForCollection);
  // Refreshes stale bonuses first and throws if the cost is then no longer the confirmed price,
  // before anything is collected.
  Task<std::shared_ptr<api::bonuses::ISpinWheelBonus>> Collect(std::int64_t price);
  // Gives empty multipliers on a failure, but lets a cancellation through.
  Task<Multipliers> FetchMultipliers();
  void ShowBonusCollectError(std::exception_ptr failure);

  // Changes with RespinUpdate alone, so the first UpdateView still passes NotAvailable.
  DailyRespinState _currentState = DailyRespinState::NotAvailable;
  // Turns away further clicks while Buy runs. A scope guard resets it, so exceptions and
  // cancellation clear it too.
  bool _isBuying = false;

  IDailyRespinModel& _respin = Inject<IDailyRespinModel>();
  IDailySupremeSpinWheelRewardsModel& _wheel = Inject<IDailySupremeSpinWheelRewardsModel>();
  IDailySupremeSpinAnalyticsModel& _analytics = Inject<IDailySupremeSpinAnalyticsModel>();
  bonuses::IBonusService& _bonuses = Inject<bonuses::IBonusService>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  wallet::IDiamondTradeAnalyticsModel& _tradeAnalytics = Inject<wallet::IDiamondTradeAnalyticsModel>();
  wallet::IDiamondWalletModel& _diamonds = Inject<wallet::IDiamondWalletModel>();
  wallet::ITradeDiamondCommand& _confirmTrade = Inject<wallet::ITradeDiamondCommand>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

}  // namespace qs::daily_spin
