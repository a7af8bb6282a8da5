/*
 * Declares the command that shows an ad and gives back its response without any part for rewards.
 * It holds references bound at construction, to the shared show command and to the view manager.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/features/marketing/show_ads_without_rewards_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::marketing {

class ShowAdsCommand;

class ShowAdsWithoutRewardsCommand final : public Object, public IShowAdsWithoutRewardsCommand {
 public:
  std::shared_ptr<IPromise<WatchAdResponse>> Execute(const std::string& placementName) override;

 private:
  ShowAdsCommand& _showAds = Inject<ShowAdsCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::marketing
