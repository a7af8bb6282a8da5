/*
 * Coordinates the jackpot service, the polling and the win notifications. The object listens for
 * templates, wins and restarts from its construction on, while loading and polling begin with
 * Initialise.
 */
#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/container.h"
#include "client/features/jackpots/jackpots_manager.h"
#include "client/features/jackpots/win_info_notification.h"

namespace qs::account {
class IUserModel;
}
namespace qs::app {
class IABTestModel;
}
namespace qs::notifications {
class INotificationsModel;
}
namespace qs::slots {
class IGameModel;
class IGamesStorage;
}  // namespace qs::slots

namespace qs::jackpots {

class IJackpotService;
class IJackpotsModel;
class IJackpotUpdateService;

class JackpotsManager final : public Object, public IJackpotsManager {
 public:
  JackpotsManager();

  Task<> Initialise() override;

 private:
  // Runs on each TemplatesUpdated event and at the end of Initialise, so it has to tolerate games
  // that exist already.
  void CreateGames();
  void OnWinAnnounced(const std::shared_ptr<const WinInfoNotification>& win);
  void OnRestart();

  IJackpotsModel& _model = Inject<IJackpotsModel>();
  slots::IGamesStorage& _gamesStorage = Inject<slots::IGamesStorage>();
  IJackpotService& _service = Inject<IJackpotService>();
  IJackpotUpdateService& _updateService = Inject<IJackpotUpdateService>();
  slots::IGameModel& _gameModel = Inject<slots::IGameModel>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  account::IUserModel& _user = Inject<account::IUserModel>();
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  // Covers the time from one restart to the next, and is replaced rather than reused because a
  // cancelled source would stop the next start-up.
  CancellationSource _untilRestart;
};

}  // namespace qs::jackpots
