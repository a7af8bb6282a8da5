/*
 * Stands between the platform's notifications and the backend. Tokens and clicks can arrive before
 * the backend is ready, so the constructor subscribes at once and the handlers only remember what
 * came, until the first IInitData leads to Initialise. Initialise sends what was kept, and from
 * then on new tokens, clicks, account changes and regained focus are sent as they happen.
 * Reminders take another path: TryScheduleNotification translates them, moves them out of the
 * blackout and hands them to the platform.
 */
#include "client/features/marketing/notifications/impl/qs_notifications_service.h"

#include <utility>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/task.h"
#include "client/core/device/engine_application.h"
#include "client/core/device/kit/time.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/features/crm/mobile_payload_service.h"

namespace qs::marketing {
namespace {

using api::init::IInitData;
using api::init::IInstallData;
using api::shared::IPlayer;

const NotificationChannel kLocalChannel{
    .Id = "DefaultLocalChannel", .Name = "Local Notifications", .Description = "Local Notifications"};
const NotificationChannel kPushChannel{.Id = "DefaultPushChannel",
                                       .Name = "Push Notifications",
                                       .Description = "Push Notifications",
                                       .Importance = ImportanceLevel::High};

}  // namespace

QsNotificationsService::QsNotificationsService() {
  _notifications.Registered += {this, &QsNotificationsService::OnRegistered};
  _notifications.NotificationClicked += {this, &QsNotificationsService::OnClicked};
  _lifecycle.OnFocus += {this, &QsNotificationsService::OnFocus};
  Log::Debug(this, "PushNotifications are {0}", Enabled() ? "enabled" : "disabled");
  if (_application.IsAndroid()) PrepareAndroid();
  // A start cancels the reminders of earlier runs, so those still wanted must be scheduled again.
  CancelAllNotifications();
}

// Both channels are created before one is named for push messages, since Android shows nothing on
// a channel that does not exist.
void QsNotificationsService::PrepareAndroid() {
  _notifications.RequestAndroidNotificationPermission();
  CreateNotificationChannel(kLocalChannel);
  CreateNotificationChannel(kPushChannel);
  SetRemoteNotificationChannel(kPushChannel.Id);
  _dataRouter.Subscribe<IInstallData>({this, &QsNotificationsService::OnInstalled});
}

void QsNotificationsService::OnInstalled(const std::shared_ptr<IInstallData>&) { SetEnabled(true); }

void QsNotificationsService::Initialize() {
  _dataRouter.Subscribe<IInitData>({this, &QsNotificationsService::OnInitData});
  _dataRouter.Subscribe<IPlayer>({this, &QsNotificationsService::OnPlayer});
}

void QsNotificationsService::OnInitData(const std::shared_ptr<IInitData>&) {
  // Later init data changes nothing, nor does the first if someone has already called the public
  // Initialise.
  if (!_isServiceInitialized) Initialise();
}

// The backend keeps the device's token and permission for each account.
void QsNotificationsService::OnPlayer(const std::shared_ptr<IPlayer>& player) {
  // Before Initialise there is nothing to do here, because Initialise sends the token and the
  // permission itself.
  if (!player || !_account.HasChanged(*player) || !_isServiceInitialized) return;
  if (_isRemoteTokenReady) SendPushToken();
  SendPermissionStatus();
}

void QsNotificationsService::Initialise() {
  Log::Info(this, "NotificationsService Initialise");
  // The order matters. With the flag set first, the queued clicks that StartHandlingNotifications
  // releases are sent directly by OnClicked instead of being kept. The early click goes out with
  // the permission status, so it may be cleared only after that.
  _isServiceInitialized = true;
  if (_isRemoteTokenReady) SendPushToken();
  _notifications.StartHandlingNotifications();
  SendPermissionStatus();
  _clickedEarly.clear();
}

void QsNotificationsService::OnFocus(bool isFocused) {
  // The player may have changed the permission in the system settings.
  if (isFocused && _isServiceInitialized) SendPermissionStatus();
}

// The token and Initialise can come in either order. Whichever is second sends the token.
void QsNotificationsService::OnRegistered(const std::string& provider, const std::string& registrationId) {
  _isRemoteTokenReady = true;
  if (_isServiceInitialized) SendPushToken();
  Registered(provider, registrationId);
}

void QsNotificationsService::OnClicked(const std::shared_ptr<const NotificationData>& notification) {
  Log::Debug(this, "NotificationsService - Notification clicked, initialised: {0}", _isServiceInitialized);
  if (_isServiceInitialized) {
    Send(notification->PushData);
  } else {
    // A newer early click replaces the one before, so only the last is kept for the backend.
    // Listeners still hear of each, as the event below is raised in both cases.
    _clickedEarly = notification->PushData;
  }
  NotificationClicked(notification);
}

void QsNotificationsService::SendPushToken() {
  Send({{"push_token", RegistrationId()}, {"push_native_popup_seen", Enabled() ? "true" : "false"}});
}

void QsNotificationsService::SendPermissionStatus() {
  // Empty unless a click came before Initialise. If the status is unknown its key is left out, but
  // the payload still goes, so the click's data is not lost.
  MobilePayload payload = _clickedEarly;
  const int status = _notifications.GetPermissionStatus();
  if (status != INotifications::kNoPermissionStatus) {
    payload["notification_authorization_status"] = std::to_string(status);
  }
  Log::Debug(this, "NotificationsService - SendPayloadWithAuthorisationStatus: sending payload {0}", status);
  Send(std::move(payload));
}

void QsNotificationsService::Send(MobilePayload payload) {
  // Nobody waits for the result, so the callers go on at once.
  _mobilePayloads.SendMobilePayload(std::move(payload)).Ignore();
}

void QsNotificationsService::SetEnabled(bool isEnabled) {
  // Must come before Initialize, which does not try to register while notifications are disabled.
  // If it has not tried, _isEnabled stays false and the next SetEnabled(true) tries again. Once it
  // has, switching off and on does not register anew.
  _notifications.SetEnabled(isEnabled);
  if (!isEnabled || _isEnabled) return;
  Log::Info(this, "Enabling Notifications Service");
  _isEnabled = _notifications.Initialize();
}

void QsNotificationsService::SetUseBigAsk(bool isUsed) {
  if (isUsed == UseBigAsk()) return;
  _notifications.SetUseBigAsk(isUsed);
  Log::Info(this, "UseBigAsk has been changed to {0}, reinit notifications service", isUsed);
  _notifications.Initialize();
}

void QsNotificationsService::SetActivateNotificationBadgeCounter(bool isActive) {
  _notifications.SetActivateNotificationBadgeCounter(isActive);
  Log::Info(this, "ActivateNotificationBadgeCounter set {0}", isActive);
}

void QsNotificationsService::SetBlackoutTime(TimeSpan start, TimeSpan end) {
  _blackoutStart = start;
  _blackoutEnd = end;
}

void QsNotificationsService::CreateNotificationChannel(const NotificationChannel& channel) {
  _notifications.CreateNotificationChannel(channel);
}
void QsNotificationsService::SetRemoteNotificationChannel(const std::string& id) {
  _notifications.SetRemoteNotificationChannel(id);
}

std::optional<int> QsNotificationsService::TryScheduleNotification(const LocalNotification& notification) {
  const NotificationData shown{.Title = Translated(notification.LocalisedTitleKey, notification.Title),
                               .Text = Translated(notification.LocalisedTextKey, notification.Text),
                               .PushData = notification.Data,
                               .Profile = notification.Profile};
  // A reminder needs both a title and a text, after translation and fallback. Without them nothing
  // is scheduled.
  if (shown.Title.empty() || shown.Text.empty()) return std::nullopt;
  const int delay = DelayPastBlackout(notification.SecondsDelay);
  const int id = _notifications.ScheduleNotification(kLocalChannel.Id, shown, delay);
  Log::Info(this, "Scheduling local notification with id {0}", id);
  return id;
}

std::string QsNotificationsService::Translated(const std::string& key, const std::string& otherwise) const {
  // Without a translator, or if it finds nothing for the key, the caller's own text is used.
  const std::string translation = NotificationTranslator ? NotificationTranslator(key) : "";
  return translation.empty() ? otherwise : translation;
}

// Only the blackout that begins today counts.
int QsNotificationsService::DelayPastBlackout(int seconds) const {
  const DateTime now = _time.LocalTime(), today = _time.LocalToday();
  const DateTime start = today + _blackoutStart;
  // A blackout that starts later in the day than it ends runs past midnight, so its end is
  // tomorrow. Equal times leave no moment between them, hence no blackout.
  const DateTime end = today + _blackoutEnd + TimeSpan::FromDays(_blackoutStart > _blackoutEnd ? 1 : 0);
  const DateTime due = now + TimeSpan::FromSeconds(seconds);
  // At 20:00 with a blackout from 22:00 to 08:00, a delay of 10800 seconds is due at 23:00, inside
  // it, and becomes 43200, which is 08:00 tomorrow. A delay of 3600 is due at 21:00 and stays. A
  // time exactly on either edge also stays.
  return start < due && due < end ? static_cast<int>((end - now).TotalSeconds()) : seconds;
}

}  // namespace qs::marketing
