/*
 * Links the hold-and-spin panel to the bonus, wallet and shop services. Most handlers ignore the
 * value that comes with their event and read the models again, so the panel does not depend on the
 * order in which events arrive. Spending diamonds is the one asynchronous path, and it starts in
 * OnSpendDiamonds.
 */
#pragma once

#include <cstdint>
#include <string>

#include "client/features/lobby/offers/ui/lobby_mini_games_view.h"
#include "client/features/wallet/currency_type.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class ITimeManager;
}
namespace qs::bonuses {
class IZarnelBonusModel;
}
namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::views {
class IInteractionManager;
}
namespace qs::wallet {
class IDiamondTradeAnalyticsModel;
class ITradeDiamondBonusCommand;
class IWalletsModel;
}  // namespace qs::wallet

namespace qs::lobby {

class LobbyMiniGamesPresenter final : public views::BasePresenter<LobbyMiniGamesView> {
 public:
  void Initialize() override;

 private:
  void Configure();
  void ShowCountdown();
  void RefreshPanel();
  void OnStackCountChanged(std::int64_t) { RefreshPanel(); }
  void OnTimeChanged(float) { ShowCountdown(); }
  void OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);
  void OnOpenDiamondShop(std::string location);
  // The type is not needed, since RefreshPanel gives the buttons just the HoldAndSpin action. The
  // task runs with the presenter's token, which tells it when to leave the view alone.
  void OnSpendDiamonds(wallet::DiamondTradeActionType) { Spawn(OpenDiamondConfirmationPopupAsync(Token())); }
  // The token is taken by value, so the coroutine keeps its own copy across its waits.
  Task<> OpenDiamondConfirmationPopupAsync(CancellationToken token);

  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  bonuses::IZarnelBonusModel& _zarnelBonusModel = Inject<bonuses::IZarnelBonusModel>();
  wallet::IWalletsModel& _walletsModel = Inject<wallet::IWalletsModel>();
  wallet::IDiamondTradeAnalyticsModel& _diamondTradeAnalyticsModel = Inject<wallet::IDiamondTradeAnalyticsModel>();
  shop::IOpenShopCommands& _openShopCommands = Inject<shop::IOpenShopCommands>();
  wallet::ITradeDiamondBonusCommand& _tradeDiamondCommand = Inject<wallet::ITradeDiamondBonusCommand>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactionManager = Inject<views::IInteractionManager>();
};

}  // namespace qs::lobby
