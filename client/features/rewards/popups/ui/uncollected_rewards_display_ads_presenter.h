/*
 * Declares the presenter that ties an ad button to one placement, using server time and an alarm
 * to enable it.
 */
#pragma once

#include "client/features/rewards/popups/ui/uncollected_rewards_display_ads_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::marketing {
class IRewardedAdsService;
class IShowAdsWithRewardsCommand;
}  // namespace qs::marketing

namespace qs::rewards {

class UncollectedRewardsDisplayAdsPresenter final : public views::BasePresenter<UncollectedRewardsDisplayAdsView> {
 public:
  // Both the search for the placement and the command that shows the ad use this name, so they
  // cannot drift apart.
  static constexpr const char* TargetPlacementName = "urv_placement";

  void Initialize() override;

 private:
  // Called back by the alarm; it enables the button without asking the ad service again.
  void MakeAvailable() { View().SetIsAvailable(true); }
  void OnAdButtonPressed();

  marketing::IShowAdsWithRewardsCommand& _showAds = Inject<marketing::IShowAdsWithRewardsCommand>();
  marketing::IRewardedAdsService& _ads = Inject<marketing::IRewardedAdsService>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
};

}  // namespace qs::rewards
