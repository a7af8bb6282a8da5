/*
 * Wires the ads feature into the client. The composition steps bind the ads API, the provider, the
 * models and the commands to the container, and the popup view to its presenter. Two more
 * constants hook the placement refresh into loading and into catching up, both by way of the same
 * function.
 */
#include "api/ads/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/marketing/ads/impl/ad_event_analytics_model.h"
#include "client/features/marketing/ads/impl/iron_source_logger.h"
#include "client/features/marketing/ads/impl/iron_source_provider.h"
#include "client/features/marketing/ads/impl/rewarded_ads_service.h"
#include "client/features/marketing/ads/impl/show_ads_command.h"
#include "client/features/marketing/ads/impl/show_ads_with_rewards_command.h"
#include "client/features/marketing/ads/impl/show_ads_without_rewards_command.h"
#include "client/features/marketing/ads/ui/wait_for_ads_popup_presenter.h"

namespace qs::marketing {
namespace {

// Needed as an installer because it binds a presenter as well as a command. ShowAdsCommand is
// bound under its own type, unlike the two commands below, which are bound to interfaces.
class ShowAdsInstaller final : public Installer {
  void BindCommands() override { GetContainer().Bind<ShowAdsCommand>().Transient(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<WaitForAdsPopupView, WaitForAdsPopupPresenter>();
  }
};

// Takes the interface, so that With can fetch the bound service and pass it in.
void RefreshPlacements(IRewardedAdsService& ads) { ads.Refresh(); }

// AdEventAnalyticsModel declares an empty interface list, so it is not offered to other classes
// through one; it works by listening to events.
const CompositionStep kSteps[] = {
    {"AdsApi",
     [](Container& container) {
       BindSingle<api::ads::IAdsApi, api::ads::AdsApi>(container);
       BindSingle<IRewardedAdsProvider, IronSourceProvider>(container);
     }},
    {"AdEventAnalyticsModel", BindAllInterfaces<AdEventAnalyticsModel>},
    {"IronSourceLogger", BindAllInterfaces<IronSourceLogger>},
    {"RewardedAdsService", BindModel<IRewardedAdsService, RewardedAdsService>},
    {"ShowAdsCommand", Install<ShowAdsInstaller>},
    {"ShowAdsWithRewardsCommand", BindTransient<IShowAdsWithRewardsCommand, ShowAdsWithRewardsCommand>},
    {"ShowAdsWithoutRewardsCommand", BindTransient<IShowAdsWithoutRewardsCommand, ShowAdsWithoutRewardsCommand>},
};

const preloader::LoadingStep kLoadingStep("RewardedAdsService",
                                          preloader::With<IRewardedAdsService>(RefreshPlacements));

const app::CatchUpStep kCatchUp{"/adsinfo", preloader::With<IRewardedAdsService>(RefreshPlacements)};

}  // namespace
}  // namespace qs::marketing
