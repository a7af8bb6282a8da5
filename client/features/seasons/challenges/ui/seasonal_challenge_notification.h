/*
 * Declares the banner for a reached milestone, the container that holds it, and a presenter for
 * each. The container's presenter receives the notifications and has the banner created from the
 * container's template. The banner's presenter links its button to the seasons screen. Both build
 * on the general notification classes and add only what is special to the challenges.
 */
#pragma once

#include <memory>

#include "client/features/notifications/banner_link_presenter.h"
#include "client/features/notifications/base_notification_container.h"
#include "client/features/notifications/notification_presenter.h"

namespace qs::missions {
class SeasonalChallengeProgressNotification;
}

namespace qs::seasons {

class IOpenSeasonsViewCommand;

// Announces a milestone that the player has reached, and leads to the challenges, but not during a round.
class SeasonalChallengeProgressNotificationView final : public notifications::NotificationBaseProperties {
 public:
  Ref<Button> OpenButton{"_openButton"};

  // Only switches the button; the banner itself stays visible.
  void SetUsable(bool isUsable) { OpenButton->Interactable = isUsable; }
};

class SeasonalChallengeProgressPresenter final
    : public notifications::BannerLinkPresenter<SeasonalChallengeProgressNotificationView> {
 public:
  void Initialize() override;

 private:
  void OpenChallenges();

  IOpenSeasonsViewCommand& _openSeasons = Inject<IOpenSeasonsViewCommand>();
};

class SeasonalChallengeNotificationContainer final : public notifications::BaseNotificationContainer {
 public:
  // Each banner is a new object made from this template.
  TemplateRef<SeasonalChallengeProgressNotificationView> ProgressTemplate{"_seasonalChallengeProgressTemplate"};
};

class SeasonalChallengeNotificationPresenter final
    : public notifications::NotificationPresenter<SeasonalChallengeNotificationContainer> {
 public:
  void Initialize() override;

 private:
  // Narrows the base condition: there is no polling while another notification is active, even if
  // the base would allow it.
  bool CanPoll() const override { return NotificationPresenter::CanPoll() && !IsOtherNotificationActive(); }
  void Show(std::shared_ptr<missions::SeasonalChallengeProgressNotification> notification);
};

}  // namespace qs::seasons
