#include "client/features/crash/ui/crash_game_notification_presenter.h"

#include "client/features/crash/game/crash_game_event_provider.h"
#include "client/features/notifications/notifications.h"

namespace qs::crash {

using notifications::CrashGameWinNotification;

void CrashGameNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  _wins
      .ProcessPending<CrashGameWinNotification>();  // nobody listens yet, so this drops the win of a game that was left
  _events.PlayerWin += {this, &CrashGameNotificationPresenter::OnPlayerWin};
  ShowBanners<CrashGameWinNotification>([this](const notifications::INotification& win) {
    return NotificationFactory.CreateCrashGameWinNotification(win, View().CrashGameWinNotificationTemplate.Original());
  });
}

void CrashGameNotificationPresenter::OnPlayerWin(std::int64_t winAmount) {
  const auto win = Make<CrashGameWinNotification>();
  win->WinAmount = winAmount;
  _wins.Queue(win);
}

}  // namespace qs::crash
