/*
 * Binds the shared jackpot presenter to two places, the lobby and a game. Each class passes its
 * place to the base constructor, for the A/B test check in Initialize, and overrides StartBanners
 * with its own choice of banners.
 */
#pragma once

#include "client/features/jackpots/notifications/ui/jackpot_notification_presenter.h"

namespace qs::slots {
class ICurrentGameSession;
class IGameModel;
}  // namespace qs::slots

namespace qs::jackpots {

class InLobbyJackpotNotificationContainerPresenter final : public JackpotNotificationPresenter {
 public:
  InLobbyJackpotNotificationContainerPresenter() : JackpotNotificationPresenter(NotificationAbTestingMode::Lobby) {}

 private:
  void StartBanners() override;
};

// Shows only the wins of jackpots that the player can win in the open game.
class InGameJackpotNotificationContainerPresenter final : public JackpotNotificationPresenter {
 public:
  InGameJackpotNotificationContainerPresenter() : JackpotNotificationPresenter(NotificationAbTestingMode::Game) {}

 private:
  void StartBanners() override;
  void OnJackpotWinNotificationReceived(std::shared_ptr<notifications::JackpotWinNotification> win) override;

  // Supplies the open game's link type and theme, which the win filter compares.
  slots::IGameModel& _games = Inject<slots::IGameModel>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
};

}  // namespace qs::jackpots
