/*
 * Connects the queued mission notifications with their banners. In Initialize each presenter
 * registers the notification types it handles, and ShowBanners takes a function that builds the
 * banner from a template in the container. Milestones take a longer way, because they may be
 * dropped and their banner may have to be downloaded first. The building functions read the view
 * when they run, not when they are registered.
 */
#include "client/features/missions/notifications/ui/mission_notification_presenters.h"

#include <algorithm>

#include "base/exception.h"
#include "base/log/log.h"
#include "client/features/notifications/notifications.h"
#include "client/features/rewards/reward.h"
#include "client/features/tutorials/ftue_next_gen_first_app_journey_tutorial_manager.h"

namespace qs::missions {

using namespace notifications;

void MissionNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  ShowBanners<ZarnelEarnedNotification>([this](const INotification& earned) {
    return NotificationFactory.CreateZarnelEarnedNotification(earned, View().ZarnelNotificationTemplate.Original());
  });
  ShowBanners<BoostedZarnelNotification>([this](const INotification& boosted) {
    return NotificationFactory.CreateBoostedZarnelNotification(boosted,
                                                               View().BoostedZarnelNotificationTemplate.Original());
  });
  // Poll hands over the notification itself, so that the handler can check the rewards before any
  // banner is queued.
  Poll<MilestoneNotification>({this, &MissionNotificationPresenter::HandleMilestoneNotification});
}

// The banner may have waited while the player collected the milestone's rewards on the season's screen.
void MissionNotificationPresenter::HandleMilestoneNotification(std::shared_ptr<MilestoneNotification> milestone) {
  // A reward with Autocollect does not show that the player was there, so it is left out. One
  // reward that the player took drops the banner, even if others remain; a milestone without
  // rewards is still shown.
  const auto hasTaken = [](const auto& each) { return each->IsCollected() && !each->Autocollect; };
  if (std::ranges::any_of(milestone->Rewards, hasTaken)) return;
  // The download may take a while, so it runs as a task of its own and does not hold up the
  // handler.
  Spawn(ShowMilestoneNotification(std::move(milestone)));
}

Task<> MissionNotificationPresenter::ShowMilestoneNotification(std::shared_ptr<MilestoneNotification> milestone) {
  const auto remote = co_await GetRemoteMilestoneNotification(milestone->IsFirstMilestone);
  // The view may have gone during the download, and the lines below need it.
  if (!HasView()) co_return;
  // The function keeps a copy of the shared pointer, so the downloaded template lives until the
  // banner has been built from it.
  View().EnqueueNotification({milestone, [this, remote](const INotification& each) {
                                const auto& original =
                                    remote ? *remote : View().MilestoneReachedNotification.Original();
                                return NotificationFactory.CreateMilestoneNotification(each, original);
                              }});
}

// A new player's first milestone has a banner that explains it. If that cannot be downloaded, the usual one is shown.
Task<std::shared_ptr<NotificationBaseProperties>> MissionNotificationPresenter::GetRemoteMilestoneNotification(
    bool isFirstMilestone) {
  if (!isFirstMilestone || !_ftueNextGenFirstAppJourneyTutorialManager.CanShowMilestoneTutorialStep()) {
    co_return nullptr;
  }
  try {
    // The co_await must stay inside the try block, or a failed download would end the caller
    // before it queues a banner.
    co_return co_await NotificationFactory.LoadNotificationAsset<NotificationBaseProperties>(
        NotificationDefinitions::FtueNextGenFirstMilestoneCompleted);
  } catch (...) {
    Log::Warn(this, "The banner of the first milestone is missing: {0}", MessageOf(std::current_exception()));
    co_return nullptr;
  }
}

void PremiumMissionNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  // One function serves both types, since CreateBanner picks the template by NotificationType.
  const auto create = [this](const INotification& each) { return CreateBanner(each); };
  ShowBanners<PremiumMissionAvailableNotification>(create);
  ShowBanners<PremiumMissionNotification>(create);
}

NotificationBaseProperties* PremiumMissionNotificationPresenter::CreateBanner(const INotification& notification) const {
  // Both registered types must derive from this base; for any other notification the cast throws
  // std::bad_cast.
  const auto& news = dynamic_cast<const PremiumMissionBaseNotification&>(notification);
  auto& banner = Instantiate(View().GetPremiumMissionNotificationView(news.NotificationType), nullptr);
  banner.Configure(news);
  return &banner;
}

void FrenzyMissionNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  // The notification is ignored, because nothing in this banner depends on its content.
  ShowBanners<FrenzyMissionCompletedNotification>([this](const INotification&) {
    return NotificationFactory.CreateFrenzyMissionCompletedNotification(View().FrenzyMissionCompleted.Original());
  });
}

void MissionChaseNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  ShowBanners<MissionChaseCompletedNotification>([this](const INotification&) {
    return NotificationFactory.CreateMissionChaseCompletedNotification(View().MissionChaseCompletedTemplate.Original());
  });
}

}  // namespace qs::missions
