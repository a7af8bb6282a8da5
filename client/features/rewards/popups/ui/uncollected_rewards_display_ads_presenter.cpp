/*
 * Decides whether an ad button appears and from when it can be pressed. Initialize hides it if no
 * ad or no matching placement exists; otherwise it shows the button and either enables it or sets
 * an alarm for that. A press runs the command for the same placement.
 */
#include "client/features/rewards/popups/ui/uncollected_rewards_display_ads_presenter.h"

#include "api/ads/records.h"
#include "base/log/log.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/marketing/rewarded_ads_service.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"

namespace qs::rewards {

void UncollectedRewardsDisplayAdsPresenter::Initialize() {
  if (!_ads.CanShowRewardedAd()) {
    Log::Info(this, "Unable to show any rewarded ad. Likely because theres no ads available.");
    return View().Hide();
  }
  const std::vector placements =
      _ads.Placements().Where([](const auto& each) { return each->VarPlacement == TargetPlacementName; }).ToVector();
  if (placements.empty()) {
    Log::Info(this, "Ad Placement for {0} not found.", TargetPlacementName);
    return View().Hide();
  }
  View().Show();
  View().AdButtonPressed += {this, &UncollectedRewardsDisplayAdsPresenter::OnAdButtonPressed};

  const DateTime now = _serverTime.Time().Now();
  // Without a timestamp the ad counts as due now. A timestamp 30 seconds ahead disables the button
  // and sets an alarm for 30 seconds; one equal to now enables it without an alarm.
  const DateTime next = placements.front()->NextAdTs.value_or(now);
  View().SetIsAvailable(next <= now);
  if (next > now) _timeManager.AddAlarm(next - now, {this, &UncollectedRewardsDisplayAdsPresenter::MakeAvailable});
}

void UncollectedRewardsDisplayAdsPresenter::OnAdButtonPressed() { _showAds.Execute(TargetPlacementName); }

}  // namespace qs::rewards
