#include "client/features/seasons/challenges/ui/seasonal_challenge_notification.h"

#include <utility>

#include "client/core/app/ui_state_model.h"
#include "client/features/missions/mission_notifications.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/slots/unified_player.h"

namespace qs::seasons {

void SeasonalChallengeProgressPresenter::Initialize() {
  View().OpenButton->Interactable = !_uiState.GetActiveStatus(app::UIState::IsPlaying);
  _player.PlayStarted += {this, [this] { View().OpenButton->Interactable = false; }};
  _player.PlayEnded += {this, [this] { View().OpenButton->Interactable = true; }};
  View().OpenButton->Clicked += {this, &SeasonalChallengeProgressPresenter::OpenChallenges};
}

void SeasonalChallengeProgressPresenter::OpenChallenges() {
  View().OpenButton->Interactable = false;  // the banner takes time to leave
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
  if (View().IsDisplayingNotification().Value()) return;
  View().EnqueueNotification({std::move(notification), [this](const notifications::INotification&) {
                                return &View().ProgressTemplate.Create(nullptr);
                              }});
}

}  // namespace qs::seasons
