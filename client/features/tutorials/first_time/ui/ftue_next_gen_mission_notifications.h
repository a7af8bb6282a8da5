/*
 * Declares the presenter for the mission banners, together with the view type it loads and the
 * container type it works on. Those two add no members and serve as distinct types for the
 * templates.
 */
#pragma once

#include <memory>

#include "client/features/notifications/notification_presenter.h"
#include "client/features/tutorials/ftue_next_gen_mission_notification.h"

namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::tutorials {

// A banner that points a new player to the missions.
class FtueNextGenNotificationView final : public notifications::NotificationBaseProperties {};

class FtueNextGenMissionNotificationContainer final : public notifications::BaseNotificationContainer {};

class FtueNextGenMissionNotificationPresenter final
    : public notifications::NotificationPresenter<FtueNextGenMissionNotificationContainer> {
 public:
  void Initialize() override;

 private:
  Task<> ShowBanner(std::shared_ptr<FtueNextGenMissionNotification> notification);
  void DismissBanner();

  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  // Set when a banner is instantiated, not when its notification arrives.
  Handle<FtueNextGenNotificationView> _current;
};

}  // namespace qs::tutorials
