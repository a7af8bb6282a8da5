/*
 * Declares the container that holds the banner's template, and the presenter that uses it. The
 * presenter hears of wins through the game's event provider and hands them to the notifications
 * model, so it needs no reference to the game's view.
 */
#pragma once

#include <cstdint>

#include "client/features/notifications/notification_presenter.h"
#include "client/features/notifications/notification_properties.h"

namespace qs::crash {

class CrashGameEventProvider;

class CrashGameNotificationContainer final : public notifications::BaseNotificationContainer {
 public:
  TemplateRef<notifications::CrashGameWinNotificationProperties> CrashGameWinNotificationTemplate{
      "_crashGameWinNotificationTemplate"};
};

// Announces what the player has won in the crash game.
class CrashGameNotificationPresenter final
    : public notifications::NotificationPresenter<CrashGameNotificationContainer> {
 public:
  void Initialize() override;

 private:
  // While another notification is active, a win stays queued, until a countdown drops it.
  bool CanPoll() const override { return NotificationPresenter::CanPoll() && !IsOtherNotificationActive(); }
  void DropFormerWin();
  void OnPlayerWin(std::int64_t winAmount);

  CrashGameEventProvider& _events = Inject<CrashGameEventProvider>();
  notifications::INotificationsModel& _wins = Inject<notifications::INotificationsModel>();
};

}  // namespace qs::crash
