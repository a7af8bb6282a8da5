/*
 * Declares the command that shows an ad for a placement, tells its caller the outcome through a
 * promise, and can wait for the rewards afterwards. Its collaborators are references that are
 * bound while the object is constructed, so each of them has to outlive the command.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::rewards {
class IWaitForDisplayAdsRewardsCommand;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::marketing {

class ShowAdsCommand;

class ShowAdsWithRewardsCommand final : public Object, public IShowAdsWithRewardsCommand {
 public:
  std::shared_ptr<IPromise<WatchAdResponse>> Execute(const std::string& placementName) override;

 private:
  void OnAdEnded(WatchAdResponse response);
  bool IsWaitForRewardsEnabled() const;

  ShowAdsCommand& _showAds = Inject<ShowAdsCommand>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  rewards::IWaitForDisplayAdsRewardsCommand& _waitForRewards = Inject<rewards::IWaitForDisplayAdsRewardsCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::marketing
