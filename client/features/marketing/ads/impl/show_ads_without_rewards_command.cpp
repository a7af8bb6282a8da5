/*
 * Shows an ad and then closes the popup layer's current view, whether the ad succeeded or failed.
 */
#include "client/features/marketing/ads/impl/show_ads_without_rewards_command.h"

#include "client/features/marketing/ads/impl/show_ads_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::marketing {

std::shared_ptr<IPromise<WatchAdResponse>> ShowAdsWithoutRewardsCommand::Execute(const std::string& placementName) {
  // Captures the view manager instead of this, so the callback needs no living command.
  return _showAds.Execute(placementName)->Finally([&viewManager = _viewManager] {
    viewManager.CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  });
}

}  // namespace qs::marketing
