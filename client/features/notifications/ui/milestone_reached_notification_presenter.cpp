/*
 * Adds a handler for the view's redirect event to the set-up of the base class, and answers the
 * event by opening the seasons view at its rewards, closing popups on the way.
 */
#include "client/features/notifications/ui/milestone_reached_notification_presenter.h"

#include "client/features/seasons/open_seasons_view_command.h"

namespace qs::notifications {

void MilestoneReachedNotificationPresenter::Initialize() {
  BannerLinkPresenter::Initialize();
  View().RedirectSelected += {this, &MilestoneReachedNotificationPresenter::OnRedirectSelected};
}

void MilestoneReachedNotificationPresenter::OnRedirectSelected() {
  _openSeasons.Execute(app::UIState::Rewards, /*closePopups=*/true, app::UIState::None, {});
}

}  // namespace qs::notifications
