/*
 * Shows banners for completed objectives and missions and leads from them to the strikes. The
 * notification presenter creates a banner for each kind of news, and the banner's own presenter
 * then starts its timeout and handles the click. The model's count of shown notifications rises in
 * Initialize and falls in Dispose, so the two must stay paired.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_notification_presenters.h"

#include <utility>

#include "client/features/notifications/notifications.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/engine.h"

namespace qs::zarnel {

using notifications::INotification;

void ZarnelStrikesObjectiveNotificationView::Initialise(bool isObjectiveRelated) {
  CloseButton->Interactable = false;
  Message->Translate(isObjectiveRelated ? ObjectiveKey : MissionKey);
  RewardPanel->SetActive(isObjectiveRelated);
}

void ZarnelStrikesObjectiveNotificationView::SetUsable(bool isUsable) {
  OpenFeatureButton->Interactable = isUsable;
  // The spinning panel stands in while the button cannot be used.
  SpinningPanel->SetActive(!isUsable);
}

void ZarnelStrikesObjectiveNotificationView::RestartTimeOut() {
  // The running timer is cancelled first. Otherwise it would still fire and dismiss the banner
  // before the new time is over.
  _timeOut.Cancel();
  _timeOut = Engine::Current().Get<Timers>().After(NotificationTimeOutDuration,
                                                   {this, &ZarnelStrikesObjectiveNotificationView::Dismiss});
}

void ZarnelStrikesObjectiveNotificationPresenter::Initialize() {
  BannerLinkPresenter::Initialize();
  // A count rather than a flag, so one banner's end does not hide that another is still shown.
  ++_strikes.ShownNotifications;
  Player.PlayEnded += {this, &ZarnelStrikesObjectiveNotificationPresenter::OnPlayEnded};
  View().OpenFeatureButton->Clicked += {this, &ZarnelStrikesObjectiveNotificationPresenter::OpenFeature};
  View().RestartTimeOut();
}

void ZarnelStrikesObjectiveNotificationPresenter::Dispose() { --_strikes.ShownNotifications; }

void ZarnelStrikesObjectiveNotificationPresenter::OnPlayEnded() {
  // The first end of play finds false and restarts the timeout. The exchange leaves true behind,
  // so later rounds do not prolong the banner again.
  if (!std::exchange(_hasWaitedForRound, true)) View().RestartTimeOut();
}

void ZarnelStrikesObjectiveNotificationPresenter::OpenFeature() {
  View().Dismiss();
  // The strikes may have ended since the banner appeared; the click then just dismisses it.
  if (_strikes.IsAvailable()) _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesView);
}

void ZarnelStrikesNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  // The flag passed on selects the message and whether the reward panel shows: true for an
  // objective, false for the mission.
  ShowBanners<notifications::ZarnelStrikesObjectiveCompletedNotification>(
      [this](const INotification&) { return CreateBanner(true); });
  ShowBanners<notifications::ZarnelStrikesMissionCompletedNotification>(
      [this](const INotification&) { return CreateBanner(false); });
}

notifications::NotificationBaseProperties* ZarnelStrikesNotificationPresenter::CreateBanner(
    bool isObjectiveRelated) const {
  if (!_strikes.IsAvailable()) return nullptr;  // they have ended while the news waited
  auto& banner = View().ObjectiveNotification.Create(nullptr);
  banner.Initialise(isObjectiveRelated);
  return &banner;
}

}  // namespace qs::zarnel
