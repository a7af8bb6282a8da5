/*
 * Declares the presenters of the mission banners, each tied through the NotificationPresenter
 * template to the container type it serves. Every presenter has its own Initialize, while the
 * virtual CanPoll decides when it may poll. The presenters for milestones and frenzy missions
 * narrow that condition; those for premium and chase missions keep the inherited one.
 */
#pragma once

#include <memory>

#include "client/features/missions/notifications/ui/mission_notification_containers.h"
#include "client/features/notifications/notification_presenter.h"

namespace qs::notifications {
class MilestoneNotification;
}
namespace qs::tutorials {
class IFtueNextGenFirstAppJourneyTutorialManager;
}

namespace qs::missions {

// Announces Zarnel points and the milestones that they reach.
class MissionNotificationPresenter final : public notifications::NotificationPresenter<MissionNotificationContainer> {
 public:
  void Initialize() override;

 private:
  // Adds to the base condition instead of replacing it: while another notification is active, this
  // presenter holds back even if the base class would let it poll.
  bool CanPoll() const override { return NotificationPresenter::CanPoll() && !IsOtherNotificationActive(); }
  void HandleMilestoneNotification(std::shared_ptr<notifications::MilestoneNotification> milestone);
  // Takes the shared pointer by value, so the task can keep the milestone alive after the caller
  // has let go of it.
  Task<> ShowMilestoneNotification(std::shared_ptr<notifications::MilestoneNotification> milestone);
  Task<std::shared_ptr<notifications::NotificationBaseProperties>> GetRemoteMilestoneNotification(
      bool isFirstMilestone);

  tutorials::IFtueNextGenFirstAppJourneyTutorialManager& _ftueNextGenFirstAppJourneyTutorialManager =
      Inject<tutorials::IFtueNextGenFirstAppJourneyTutorialManager>();
};

class PremiumMissionNotificationPresenter final
    : public notifications::NotificationPresenter<PremiumMissionNotificationContainer> {
 public:
  void Initialize() override;

 private:
  notifications::NotificationBaseProperties* CreateBanner(const notifications::INotification& notification) const;
};

class FrenzyMissionNotificationPresenter final
    : public notifications::NotificationPresenter<FrenzyMissionNotificationContainer> {
 public:
  void Initialize() override;

 private:
  bool CanPoll() const override { return NotificationPresenter::CanPoll() && !IsOtherNotificationActive(); }
};

class MissionChaseNotificationPresenter final
    : public notifications::NotificationPresenter<MissionChaseNotificationContainer> {
 public:
  void Initialize() override;
};

}  // namespace qs::missions
