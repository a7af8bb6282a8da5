#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kMarketing({
    .Bindings = {"AppsFlyerTrackerFactory", "AppTrackingServiceInstaller", "WebViewService", "IntercomService",
                 "AdsApi", "IterableNotificationProvider", "AdEventAnalyticsModel", "QuellstarAppsFlyerService",
                 "Firebase", "FacebookAdMediatorInstaller", "RewardedAdsService", "ShowAdsCommand",
                 "ShowAdsWithRewardsCommand", "ShowAdsWithoutRewardsCommand", "DeepLinkRedirectInstaller"},
    .LoadingSteps = {"RewardedAdsService"},
    .Views = {"WaitForAdsPopupView", "WaitForAdsRewardsView"},
});

}  // namespace
}  // namespace qs::app
