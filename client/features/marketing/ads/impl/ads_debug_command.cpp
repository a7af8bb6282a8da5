/*
 * Adds a debug command that shows a rewarded ad for a given placement and logs how it goes. It
 * asks the ads service whether an ad can be shown, switches the foreground service off, and
 * follows the returned promise until it settles.
 */
#include "base/log/log.h"
#include "base/promise_group.h"
#include "client/core/app/foreground_service.h"
#include "client/core/debug/debug_command.h"
#include "client/features/marketing/ads/impl/rewarded_ads_service.h"

namespace qs::marketing {
namespace {

class AdsDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    commands.Add("ShowAds", this, &AdsDebugCommand::ShowAds,
                 {.Group = debug::groups::kAds,
                  .Parameters = {{"placementName", "crm_test_placement"}},
                  .IsImportantToQa = true});
  }

  // The player leaves the application for the ad. His return is no reason to refresh anything.
  void ShowAds(const std::string& placementName) {
    Log::Info(this, "Ads placementName: '{0}'", placementName);
    if (!_ads.CanShowRewardedAd()) return Log::Info(this, "Unable to show rewarded ad...");
    // Comes after the availability check, so the early return can't leave the service switched
    // off.
    _foreground.SetEnabled(false);
    const auto show = _ads.ShowRewardedAd(placementName);
    show->Then({this, [this] { Log::Info(this, "Ads - Video is showing"); }});
    show->Fail({this, [this](const std::exception_ptr& failure) {
                  Log::Info(this, "Ads - Video throw an exception: {0}", failure);
                }});
    // Runs after success and failure alike, so a failed ad also switches the service back on.
    show->Finally({this, [this] { _foreground.SetEnabled(true); }});
  }

  RewardedAdsService& _ads = Inject<RewardedAdsService>();
  app::IForegroundService& _foreground = Inject<app::IForegroundService>();
};

const debug::DebugCommandClass<AdsDebugCommand> kAdsCommands;

}  // namespace
}  // namespace qs::marketing
