/*
 * Does what the out-of-coins popups have in common: it connects the view's events, logs the
 * showing, the clicks and the closing, and records the interaction from Initialize to Dispose.
 * What the second button does is left to the derived class.
 */
#include "client/features/offers/engagement/ui/out_of_coins_with_reward_presenter.h"

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/offers/engagement_extension_analytics_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/shop/open_shop_commands.h"

namespace qs::offers {

void OutOfCoinsWithRewardBasePresenter::Initialize() {
  View().ShopClicked += {this, &OutOfCoinsWithRewardBasePresenter::OpenShop};
  View().SecondaryActionClicked += {this, &OutOfCoinsWithRewardBasePresenter::OnSecondaryActionClicked};
  View().CloseClicked += {this, &OutOfCoinsWithRewardBasePresenter::CloseView};
  _analytics.LogLowOnCoinsPopupShown(_names.Popup);
  _interactions.StartRecording(monitoring::Interaction::OutOfCoins);
}

// Belongs here and not in CloseView, which returns early once the player has left.
void OutOfCoinsWithRewardBasePresenter::Dispose() { _interactions.StopRecording(); }

void OutOfCoinsWithRewardBasePresenter::CloseView() {
  if (HasPlayerLeft()) return;
  _analytics.LogLowOnCoinsPopupClosed();
  BasePresenter::CloseView();
}

void OutOfCoinsWithRewardBasePresenter::OpenShop() {
  if (_engagement.IsFeatureEnabled()) _engagement.OpenShopSelected();
  _analytics.LogLowOnCoinsPopupButtonClicked(_names.Popup, "shop");
  // Closing logs too, so a shop click normally leaves two entries: the click, then the close.
  CloseView();
  _shop.OpenWithLocation(_names.Location);
}

void OutOfCoinsWithRewardBasePresenter::OnSecondaryActionClicked() {
  // Logged first, because the action may close the popup or leave the game.
  _analytics.LogLowOnCoinsPopupButtonClicked(_names.Popup, _names.Button);
  OnSecondaryAction();
}

}  // namespace qs::offers
