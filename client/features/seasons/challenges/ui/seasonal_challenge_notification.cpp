/*
 * Shows a banner when a seasonal challenge progress notification arrives, and opens the challenges
 * tab when the player taps it. The container's presenter polls for the notifications and queues a
 * banner, and the banner's own presenter handles the tap.
 */
#include "client/features/seasons/challenges/ui/seasonal_challenge_notification.h"

#include <utility>

#include "client/features/missions/mission_notifications.h"
#include "client/features/seasons/open_seasons_view_command.h"

namespace qs::seasons {

void SeasonalChallengeProgressPresenter::Initialize() {
  BannerLinkPresenter::Initialize();
  View().OpenButton->Clicked += {this, &SeasonalChallengeProgressPresenter::OpenChallenges};
}

void SeasonalChallengeProgressPresenter::OpenChallenges() {
  View().SetUsable(false);  // the banner takes time to leave
  // Runs after the button is disabled, so a second tap can't open the tab twice.
  _openSeasons.Execute(app::UIState::SeasonalChallenges, false);
  View().Dismiss();
}

void SeasonalChallengeNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  Poll<missions::SeasonalChallengeProgressNotification>({this, &SeasonalChallengeNotificationPresenter::Show});
}

// One banner stands for all milestones that were reached meanwhile.
void SeasonalChallengeNotificationPresenter::Show(
    std::shared_ptr<missions::SeasonalChallengeProgressNotification> notification) {
  // A notification that arrives while a banner is up is dropped, not kept for later. Of three in a
  // row, the first gets the banner.
  if (View().IsDisplayingNotification().Value()) return;
  // The container calls this function to create the banner, which needs nothing from the
  // notification itself.
  View().EnqueueNotification({std::move(notification), [this](const notifications::INotification&) {
                                return &View().ProgressTemplate.Create(nullptr);
                              }});
}

}  // namespace qs::seasons
