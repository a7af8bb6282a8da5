#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/marketing/iron_source_event_handler.h"
#include "client/features/marketing/rewarded_ads_service.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"
#include "client/features/marketing/show_ads_without_rewards_command.h"

namespace qs::app {
namespace {

// Nobody mediates ads, so these events are never raised.
class NoAdEvents final : public Object, public marketing::IIronSourceEventHandler {};

class NoRewardedAds final : public Object,
                            public marketing::IRewardedAdsService,
                            public marketing::IShowAdsWithRewardsCommand,
                            public marketing::IShowAdsWithoutRewardsCommand {
 public:
  bool CanShowRewardedAd() const override { return false; }
  bool IsPlacementCapped(const std::string&) const override { return true; }
  Seq<marketing::AdPlacement> Placements() const override { return {}; }
  std::shared_ptr<IPromise<marketing::WatchAdResponse>> Execute(const std::string&) override {
    return FulfilledPromise(marketing::WatchAdResponse::NoAdsAvailable);
  }
  std::shared_ptr<IPromise<>> Refresh() override { return FulfilledPromise(); }
};

void BindMarketingStandIns(Container& container) {
  container.Bind<NoRewardedAds>()
      .As<marketing::IRewardedAdsService, marketing::IShowAdsWithRewardsCommand,
          marketing::IShowAdsWithoutRewardsCommand>();
  container.Bind<NoAdEvents>().As<marketing::IIronSourceEventHandler>();
}

const Unbuilt kMarketing({
    .Bindings = {"AdsApi", "AdEventAnalyticsModel", "RewardedAdsService", "ShowAdsCommand", "ShowAdsWithRewardsCommand",
                 "ShowAdsWithoutRewardsCommand"},
    .LoadingSteps = {"RewardedAdsService"},
    .Views = {"WaitForAdsPopupView"},
    .StandIns = BindMarketingStandIns,
});

}  // namespace
}  // namespace qs::app
