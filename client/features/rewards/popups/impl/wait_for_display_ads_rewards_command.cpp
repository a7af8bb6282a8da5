/*
 * Fetches the uncollected rewards repeatedly until some that came from ads turn up, then opens the
 * popup that offers them. Execute opens the waiting popup and starts two coroutines under one
 * token: Poll sends the requests and TimeOut limits the total time. Offering the rewards, giving
 * up and Dispose all go through EndWait, which ends that token for both. With the wait switched
 * off, there is no waiting popup and no time limit, and a single request is made.
 */
#include "client/features/rewards/popups/impl/wait_for_display_ads_rewards_command.h"

#include "base/promise_bridge.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/waits.h"

namespace qs::rewards {

using views::ViewDefinitions;

void WaitForDisplayAdsRewardsCommand::Execute() {
  const CancellationToken token = TokenSourceUtils::Renew(_polling);
  _settings = _featureFlags.GetSetting<const app::RewardedAdsWaitSettings>();
  // The finished task stands in for the popup, so Poll's await of it passes at once and the check
  // after it ends the loop after one request.
  if (!IsWaitEnabled()) return Spawn(Poll(Task<>::FromResult(), token));
  auto opened = _viewManager.OpenViewAsync(ViewDefinitions::WaitForAdsRewardsPopup, nullptr, token);
  Spawn(TimeOut(token));
  Spawn(Poll(std::move(opened), token));
}

void WaitForDisplayAdsRewardsCommand::Dispose() { EndWait(); }

bool WaitForDisplayAdsRewardsCommand::IsWaitingForRewards() const {
  return IsWaitEnabled() && _viewManager.IsViewOpen(*ViewDefinitions::WaitForAdsRewardsPopup);
}

Task<> WaitForDisplayAdsRewardsCommand::TimeOut(CancellationToken token) {
  co_await Delay(TimeSpan::FromSeconds(_settings->WaitDuration), token);
  // Reported before the popup closes, since IsWaitingForRewards is false afterwards. A player who
  // has already left gets no error.
  if (IsWaitingForRewards()) _errors.Report(errors::AdsError::AdsRewardsTimeoutError());
  CloseWaitingView();
}

// The waiting popup may open only after the first response: the screen turns, or another popup plays out.
Task<> WaitForDisplayAdsRewardsCommand::Poll(Task<> waitingViewOpened, CancellationToken token) {
  while (true) {
    bool isFetched = true;
    try {
      co_await ToTask(_refresh.Execute(), token);
    } catch (...) {
      if (IsCancellation(std::current_exception())) co_return;
      // A handler may not contain co_await, so the failure is carried out of it in a flag.
      isFetched = false;
    }
    // Whoever has closed the popup is offered the rewards once nothing else is open.
    if (IsWaitEnabled() && waitingViewOpened.IsDone() && !IsWaitingForRewards()) co_return EndWait();
    // Rewards are offered even before the waiting popup has opened; EndWait then ends the token
    // that its opening was given.
    if (isFetched && TryOfferRewards()) co_return;
    co_await waitingViewOpened;
    if (!isFetched) co_return CloseWaitingView();
    if (!IsWaitingForRewards()) co_return;
    co_await Delay(TimeSpan::FromSeconds(_settings->CooldownDuration), token);
  }
}

bool WaitForDisplayAdsRewardsCommand::TryOfferRewards() {
  UncollectedRewardList found =
      UncollectedRewardsUtilities::FilterBySourceTypes(_rewards.UncollectedRewards(), {RewardSourceType::Ads})
          .ToVector();
  if (found.empty()) return false;
  EndWait();
  // If there was no waiting popup, the popup handler may have offered them already.
  if (!_viewManager.IsViewOpen(*ViewDefinitions::UncollectedAdsRewards)) {
    _viewManager.OpenView(ViewDefinitions::UncollectedAdsRewards, {.Payload = views::Payload(std::move(found))});
  }
  return true;
}

void WaitForDisplayAdsRewardsCommand::CloseWaitingView() {
  // The check keeps another popup on the same layer from being closed in its place.
  if (IsWaitingForRewards()) _viewManager.CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  EndWait();
}

}  // namespace qs::rewards
