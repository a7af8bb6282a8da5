#include "client/features/marketing/ads/impl/show_ads_with_rewards_command.h"

#include "client/core/app/feature_flags_model.h"
#include "client/features/marketing/ads/impl/show_ads_command.h"
#include "client/features/rewards/popups/wait_for_display_ads_rewards_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::marketing {

// The popup replaces the screen that owns this command, so the listener keeps the command alive.
std::shared_ptr<IPromise<WatchAdResponse>> ShowAdsWithRewardsCommand::Execute(const std::string& placementName) {
  return _showAds.Execute(placementName)->Then([self = Self(this)](WatchAdResponse response) {
    self->OnAdEnded(response);
  });
}

// The network may have counted an ad that the player cancelled.
void ShowAdsWithRewardsCommand::OnAdEnded(WatchAdResponse response) {
  const bool mayHaveRewards = response == WatchAdResponse::Complete || response == WatchAdResponse::Cancelled;
  // The popup that waits for the rewards replaces the ad's.
  if (!mayHaveRewards || !IsWaitForRewardsEnabled()) {
    _viewManager.CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  }
  if (mayHaveRewards) _waitForRewards.Execute();
}

bool ShowAdsWithRewardsCommand::IsWaitForRewardsEnabled() const {
  const auto settings = _featureFlags.GetSetting<const app::RewardedAdsWaitSettings>();
  return settings && settings->IsEnabled;
}

}  // namespace qs::marketing
