/*
 * Turns a win event into a queued notification, and tells the base class how to build its banner
 * from the container's template. Wins still pending are dropped once at the start and again at
 * each countdown, so that a banner does not announce an earlier round.
 */
#include "client/features/crash/ui/crash_game_notification_presenter.h"

#include "client/features/crash/game/crash_game_event_provider.h"
#include "client/features/notifications/notifications.h"

namespace qs::crash {

using notifications::CrashGameWinNotification;

void CrashGameNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  DropFormerWin();
  _events.PlayerWin += {this, &CrashGameNotificationPresenter::OnPlayerWin};
  _events.CountdownStarted += {this, &CrashGameNotificationPresenter::DropFormerWin};
  // The callback gets the general interface and leaves it to the factory to make the banner.
  ShowBanners<CrashGameWinNotification>([this](const notifications::INotification& win) {
    return NotificationFactory.CreateCrashGameWinNotification(win, View().CrashGameWinNotificationTemplate.Original());
  });
}

// The player has left the game since, or popups have covered the rest of the round.
void CrashGameNotificationPresenter::DropFormerWin() { _wins.DropPending<CrashGameWinNotification>(); }

void CrashGameNotificationPresenter::OnPlayerWin(std::int64_t winAmount) {
  const auto win = Make<CrashGameWinNotification>();
  win->WinAmount = winAmount;
  _wins.Queue(win);
}

}  // namespace qs::crash
