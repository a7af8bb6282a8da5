/*
 * Connects the mission notifications to the client: the premium mission manager is bound to its
 * interface, and each banner container gets the presenter that fills it. The composition step at
 * the end runs the installer.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/missions/notifications/impl/premium_mission_notification_manager.h"
#include "client/features/missions/notifications/ui/mission_notification_presenters.h"

namespace qs::missions {
namespace {

class MissionNotificationsInstaller final : public Installer {
  void BindModels() override { Single<IPremiumMissionNotificationManager, PremiumMissionNotificationManager>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    // A new kind of container needs its own line here, or it would have no presenter to show its
    // banners.
    binder.Bind<MissionNotificationContainer, MissionNotificationPresenter>();
    binder.Bind<PremiumMissionNotificationContainer, PremiumMissionNotificationPresenter>();
    binder.Bind<FrenzyMissionNotificationContainer, FrenzyMissionNotificationPresenter>();
    binder.Bind<MissionChaseNotificationContainer, MissionChaseNotificationPresenter>();
  }
};

const CompositionStep kStep("PremiumMissionNotificationManager", Install<MissionNotificationsInstaller>);

}  // namespace
}  // namespace qs::missions
