/*
 * Declares the banner, its presenter, and the container and presenter that create banners from
 * queued news. The container supplies the template, CreateBanner makes a view from it, and the
 * banner presenter looks after that view until it is dismissed. The view keeps its own timeout
 * because it turns off the automatic one.
 */
#pragma once

#include <string>

#include "client/features/notifications/banner_link_presenter.h"
#include "client/features/notifications/base_notification_container.h"
#include "client/features/notifications/notification_presenter.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/timers.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

class ZarnelStrikesModel;

// Tells of a completed objective, or of the day's reward, and leads to the strikes. It cannot be used while the player
// plays.
class ZarnelStrikesObjectiveNotificationView final : public notifications::NotificationBaseProperties {
 public:
  Ref<GameObject> RewardPanel{"_rewardPanel"};
  Ref<Button> OpenFeatureButton{"_openFeatureButton"};
  Ref<GameObject> SpinningPanel{"_spinningPanel"};
  Ref<widgets::Localizable> Message{"_messageText"};
  Setting<std::string> ObjectiveKey{"_objectiveLocalisationKey"};
  Setting<std::string> MissionKey{"_missionLocalisationKey"};

  ZarnelStrikesObjectiveNotificationView() { AutoDismiss = false; }  // the time starts again once the player has played

  // Sets the text and the panels but starts no timeout; the banner's presenter does that.
  void Initialise(bool isObjectiveRelated);
  void SetUsable(bool isUsable);
  void RestartTimeOut();

 private:
  // Kept so that a restart can cancel the timer that is still running.
  Timer _timeOut;
};

class ZarnelStrikesObjectiveNotificationPresenter final
    : public notifications::BannerLinkPresenter<ZarnelStrikesObjectiveNotificationView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnPlayEnded();
  void OpenFeature();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ZarnelStrikesModel& _strikes = Inject<ZarnelStrikesModel>();
  // Becomes true at the first end of play and is not reset, which limits the extension to once per
  // presenter.
  bool _hasWaitedForRound = false;
};

class ZarnelStrikesNotificationContainer final : public notifications::BaseNotificationContainer {
 public:
  TemplateRef<ZarnelStrikesObjectiveNotificationView> ObjectiveNotification{
      "_zarnelStrikesObjectiveNotificationTemplate"};
};

class ZarnelStrikesNotificationPresenter final
    : public notifications::NotificationPresenter<ZarnelStrikesNotificationContainer> {
 public:
  void Initialize() override;

 private:
  // News stays in the queue while another notification is active, on top of the base class's own
  // conditions.
  bool CanPoll() const override { return NotificationPresenter::CanPoll() && !IsOtherNotificationActive(); }
  // Returns null when the strikes are unavailable, and no view is created then.
  notifications::NotificationBaseProperties* CreateBanner(bool isObjectiveRelated) const;

  // Const, since this presenter just asks about availability. The count of shown banners is
  // changed by the banner presenter.
  const ZarnelStrikesModel& _strikes = Inject<ZarnelStrikesModel>();
};

}  // namespace qs::zarnel
