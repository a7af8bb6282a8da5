/*
 * Shows queued notifications one at a time. Each call adds to the queue and starts the routine
 * unless it is already running; the routine takes entries until the queue is empty, and
 * NotificationDisplayed is raised once a banner is configured.
 */
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_reward_notification_widget.h"

#include <utility>

#include "base/log/log.h"
#include "base/scope_guard.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {

void SpinToWinNextGenRewardNotificationWidget::ShowSpinToWinRewardNotification(
    SpinToWinRewardNotificationData notification) {
  _waiting.push_back(std::move(notification));
  if (!_isShowing) StartRoutine(ShowAll());
}

Routine SpinToWinNextGenRewardNotificationWidget::ShowAll() {
  _isShowing = true;
  // Resets the flag however the routine ends, so that a later notification can start a new one.
  const ScopeGuard end([this] { _isShowing = false; });
  while (!_waiting.empty()) {
    const SpinToWinRewardNotificationData notification = std::move(_waiting.front());
    _waiting.pop_front();
    const Handle banner = ShowBanner(notification);
    if (!banner) continue;
    co_yield Wait::ForSeconds(DisplaySeconds);
    // Checked again because the banner may have been destroyed during the wait.
    if (banner) Destroy(*banner);
    co_yield Wait::ForSeconds(SecondsBetween);
  }
}

// A reward that cannot be shown must not hold up those after it.
GameObject* SpinToWinNextGenRewardNotificationWidget::ShowBanner(const SpinToWinRewardNotificationData& notification) {
  const auto* original = RewardNotificationConfig->GetRewardNotificationItem(notification.SubType);
  if (!original) return nullptr;
  auto& banner = original->Create(RewardNotificationContainer.Get());
  try {
    // Configured before the event, so handlers run with the banner filled in; an Exception from
    // either step removes it.
    banner.ConfigureNotification(notification);
    NotificationDisplayed(notification);
  } catch (const Exception& failure) {
    Log::Warn(this, "SpinToWinNextGenRewardNotificationWidget Exception: {0}", failure.Message());
    Destroy(banner.Owner());
    return nullptr;
  }
  return &banner.Owner();
}

}  // namespace qs::zarnel
