/*
 * Drives the Starscapes button in the bottom bar. The provider decides whether it is active, and
 * the badge tells whether the player has enough gems. The badge waits until the home model is
 * initialised; from then on it follows the gem check and the closing and reloading of the home
 * view. A click hands its source location to both the analytics event and the open command.
 */
#pragma once

#include "client/features/lobby/bottom_bar/impl/bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"
#include "client/features/starscapes/open_starscapes_home_command.h"
#include "client/features/starscapes/starscapes_home_model.h"
#include "client/features/starscapes/starscapes_overview_model.h"
#include "client/features/starscapes/starscapes_provider_model.h"
#include "client/features/starscapes/starscapes_v2_analytics_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::lobby {

class StarscapesBottomBarFeature final
    : public BottomBarFeature<BottomBarFeatureType::Starscapes, GeneralBottomBarFeatureButton> {
  void Init() override {
    // The handler is also called at once, so a home model that was initialised earlier still
    // starts the badge.
    _home.IsInitialised().AddListenerAndCallIt({this, &StarscapesBottomBarFeature::OnHomeInitialised});
  }
  bool GetButtonActiveState() const override { return _provider.IsFeatureEnabled(); }
  void CheckFeatureAvailability() override { UpdateActiveState(GetButtonActiveState()); }
  void UpdateBadgeVisibility() override {
    if (_followsGems) SetBadgeActive(_overview.AreGemsSufficient().Value());
  }
  void Click(const std::string& sourceLocation) override {
    _analytics.LogStarscapesButtonClickedEvent(sourceLocation);
    _openHome.Execute(sourceLocation);
  }

  void OnHomeInitialised(bool isInitialised) {
    if (!isInitialised) return;
    _coins.SynchronizeDisplayBalance();
    _gems.SynchronizeDisplayBalance();
    // The exchange returns the old value, so only the first initialisation subscribes. If the
    // property went to false and back to true, a second set of handlers would otherwise refresh
    // the badge twice for one change.
    if (!std::exchange(_followsGems, true)) {
      _home.HomeViewClosed += {this, &StarscapesBottomBarFeature::UpdateBadgeVisibility};
      _home.HomeReloaded += {this, &StarscapesBottomBarFeature::UpdateBadgeVisibility};
      _overview.AreGemsSufficient().OnChange += {this, &StarscapesBottomBarFeature::OnGemsSufficientChanged};
    }
    // The subscriptions report later changes only, so the present value is applied here.
    // _followsGems is already true, or this call would do nothing.
    UpdateBadgeVisibility();
  }
  void OnGemsSufficientChanged(bool) { UpdateBadgeVisibility(); }

  starscapes::IOpenStarscapesHomeCommand& _openHome = Inject<starscapes::IOpenStarscapesHomeCommand>();
  starscapes::IStarscapesProviderModel& _provider = Inject<starscapes::IStarscapesProviderModel>();
  starscapes::IStarscapesOverviewModel& _overview = Inject<starscapes::IStarscapesOverviewModel>();
  starscapes::IStarscapesHomeModel& _home = Inject<starscapes::IStarscapesHomeModel>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  starscapes::StarscapesV2AnalyticsModel& _analytics = Inject<starscapes::StarscapesV2AnalyticsModel>();
  bool _followsGems = false;
};

}  // namespace qs::lobby
