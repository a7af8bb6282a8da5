/*
 * Pairs the lobby's and the game's notification containers with their presenters, as one step of
 * the client's composition.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/jackpots/notifications/ui/jackpot_notification_container_presenters.h"
#include "client/features/jackpots/notifications/ui/jackpot_notification_containers.h"

namespace qs::jackpots {
namespace {

class JackpotNotificationsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<InLobbyJackpotNotificationContainer, InLobbyJackpotNotificationContainerPresenter>();
    binder.Bind<InGameJackpotNotificationContainer, InGameJackpotNotificationContainerPresenter>();
  }
};

// Nothing refers to this constant by name: constructing it during static initialisation is its
// whole purpose, so it must stay at namespace scope.
const CompositionStep kStep("JackpotNotificationsInstaller", Install<JackpotNotificationsInstaller>);

}  // namespace
}  // namespace qs::jackpots
