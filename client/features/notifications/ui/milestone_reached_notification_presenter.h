/*
 * Declares a presenter that extends the common banner link behaviour with one redirect. The
 * command it runs is injected at construction and only forward-declared here, so its header is
 * needed just in the source file.
 */
#pragma once

#include "client/features/notifications/banner_link_presenter.h"
#include "client/features/notifications/milestone_reached_notification_view.h"

namespace qs::seasons {
class IOpenSeasonsViewCommand;
}

namespace qs::notifications {

// Opens the season's rewards from the banner.
class MilestoneReachedNotificationPresenter final : public BannerLinkPresenter<IMilestoneReachedNotificationView> {
 public:
  void Initialize() override;

 private:
  void OnRedirectSelected();

  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
};

}  // namespace qs::notifications
