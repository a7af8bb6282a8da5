/*
 * Declares the presenter of the out of coins popup, which ties the view's two events to analytics,
 * the shop and the free coins request. Its recording starts in Initialize() and ends in Dispose(),
 * so it spans the popup's life however the popup goes away.
 */
#pragma once

#include "base/task.h"
#include "client/core/errors/error.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::shop {
class IOpenShopCommands;
}

namespace qs::offers {

class IEngagementExtensionAnalyticsModel;
class IOutOfCoinsAvailabilityHelper;
class IOutOfCoinsModel;

class OutOfCoinsPresenter final : public views::BaseClosablePresenter<OutOfCoinsView> {
 public:
  // A template for the report: each failure makes a copy that carries the caught exception.
  static constexpr errors::CataloguedError FreeCoinsAwardError{"OOC_ERROR_FREE_COINS_AWARD_FAILED"};

  void Initialize() override;
  void Dispose() override;

 protected:
  // Overrides the base so that the close is logged before the base closes the popup.
  void CloseView() override;

 private:
  void OpenShop();
  // The popup shows nothing of it: the player finds the coins in the lobby.
  Task<> TryRequestFreeCoinsBonus();

  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  IEngagementExtensionAnalyticsModel& _analytics = Inject<IEngagementExtensionAnalyticsModel>();
  IOutOfCoinsAvailabilityHelper& _availability = Inject<IOutOfCoinsAvailabilityHelper>();
  IOutOfCoinsModel& _outOfCoins = Inject<IOutOfCoinsModel>();
};

}  // namespace qs::offers
