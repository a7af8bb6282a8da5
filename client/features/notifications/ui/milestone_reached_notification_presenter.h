#pragma once

#include "client/features/notifications/milestone_reached_notification_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::seasons {
class IOpenSeasonsViewCommand;
}

namespace qs::notifications {

// Opens the season's rewards from the banner.
class MilestoneReachedNotificationPresenter final : public views::BasePresenter<IMilestoneReachedNotificationView> {
 public:
  void Initialize() override;

 private:
  void OnRedirectSelected();

  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
};

}  // namespace qs::notifications
