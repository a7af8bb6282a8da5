/*
 * Drives the Java class for notifications and turns its callbacks into the events of
 * INotifications. Callbacks travel as scene messages to NotificationsBridge, whose Called event
 * leads to OnCalled, which sorts them by method name. A registration is stored and announced
 * through Registered. A click is delivered at once or held until StartHandlingNotifications.
 * Scheduling and initialising both depend on the enabled flag, which the constructor sets when the
 * saved preference or the settings ask for it.
 */
#include "client/features/marketing/notifications/impl/android_notifications.h"

#include <utility>

#include "base/enum_name.h"
#include "base/json.h"
#include "base/log/log.h"
#include "client/core/device/java_calls.h"
#include "client/core/device/kernwell_singleton.h"
#include "client/features/marketing/notifications/impl/notification_settings.h"
#include "client/features/marketing/notifications/impl/notification_texts.h"
#include "client/features/marketing/notifications/impl/notifications_bridge.h"
#include "engine/assets/assets.h"
#include "engine/device/preferences.h"

namespace qs::marketing {
namespace {

using device::AndroidComponentsProvider;

// Whether the phone has registered for push messages before.
constexpr const char* kEnabledKey = "NOTIFICATIONS_ENABLED";
constexpr int kPermissionRequest = 1;

// The backend knows these numbers.
enum PermissionStatus { Denied = 1, Granted = 2, NotDetermined = 5, ChannelOff = 6 };

// Result comes first and defaults to void, so a caller names it only when it needs a value. Java
// exceptions pass through; callers that must survive them wrap the call in Try.
template <class Result = void, class... Args>
Result Call(const char* method, const Args&... arguments) {
  return device::OsUtils::JavaCall<Result>("com.orvane.android.NotificationsApi", method, arguments...);
}

// Java calls it on any thread.
JavaObject MakeNativeCallback() {
  JavaInterface callback{.Name = "com.orvane.android.INativeCallback"};
  for (const char* method : {"didRegisterForRemoteNotifications", "didFailToRegisterForRemoteNotifications",
                             "didReceiveRemoteNotification", "didSubscribeToTopic", "didFailSubscribeToTopic"}) {
    // Captures the pointer by value, which stays valid because it points to a literal. The handler
    // touches no state of AndroidNotifications and only forwards the method's name with its first
    // argument.
    callback.Methods[method] = [method](const JavaArguments& arguments) {
      SendSceneMessage(NotificationsBridge::kObjectName, method, arguments.at(0).As<std::string>());
    };
  }
  return qs::Platform::Get<IJavaBridge>().Implement(std::move(callback));
}

// Goes from the widest switch to the narrowest: permission, then the application, then the
// channel. With the first two on and the given channel off, the result is ChannelOff, 6. An empty
// id skips the last question and gives Granted, 2.
PermissionStatus AskPermissionStatus(const std::string& channelId) {
  const JavaObject activity = AndroidComponentsProvider::CurrentActivity();
  if (!Call<bool>("hasPermission", activity)) {
    return Call<bool>("shouldShowRationale", activity) ? Denied : NotDetermined;
  }
  if (!Call<bool>("isNotificationEnabled", activity, nullptr)) return Denied;
  return channelId.empty() || Call<bool>("isNotificationEnabled", activity, channelId) ? Granted : ChannelOff;
}

std::shared_ptr<const NotificationSettings> LoadSettings() {
  const std::string name = "NotificationSettings";
  const auto settings = Assets::Current().BuiltIn().Load<NotificationSettings>(name);
  // Throwing here means that _settings is never null, so the other methods dereference it
  // unchecked.
  if (!settings) throw InvalidOperationException("Could not find resource: " + name);
  return settings;
}

}  // namespace

AndroidNotifications::AndroidNotifications() : _settings(LoadSettings()) {
  // Subscribes before Initialize, so that no answer to the registration can come before there is a
  // listener.
  device::KernwellSingleton::GetEngineComponentSingletonObject<NotificationsBridge>(true)->Called +=
      {this, &AndroidNotifications::OnCalled};
  // A saved value wins over the settings; EnableOnStart counts only while nothing is saved. On 0
  // the object stays disabled and calls no Java.
  if (qs::Platform::Get<IPreferences>().GetInteger(kEnabledKey, _settings->EnableOnStart ? 1 : 0) == 0) return;
  Log::Debug(this, "Forcing notifications enable on start");
  // Has to precede Initialize, which refuses to run while disabled.
  _isEnabled = true;
  Initialize();
}

// True does not mean that the phone is registered: the id arrives later, through OnRegistered.
// Java gets its callback before the registration is requested.
bool AndroidNotifications::Initialize() {
  if (!_isEnabled) {
    Log::Error(this, "Attempting to initialise Notifications Plugin while disabled");
    return false;
  }
  Log::Info(this, "Initialising Notifications Plugin");
  const bool isInitialized = Try([this] {
    Call<bool>("initialize", *_settings->InitialPushNotificationId,
               static_cast<int>(*_settings->NotificationVisibility), *_settings->RestoreNotificationsOnRebootByDefault,
               MakeNativeCallback());
  });
  if (!isInitialized) return false;
  if (!_settings->RegisterForGoogleNotifications) {
    Log::Info(this, "Attempting to initialise Notifications Plugin with no platforms enabled");
    return false;
  }
  RegisterForPush();
  return true;
}

void AndroidNotifications::RegisterForPush() {
  // Saved only if the Java call did not throw. From then on the constructor finds 1 and registers
  // again at each start.
  if (Try([] { Call<bool>("registerForNotifications"); })) qs::Platform::Get<IPreferences>().SetInteger(kEnabledKey, 1);
}

// Catches JavaException alone; other exceptions still reach the caller.
bool AndroidNotifications::Try(const std::function<void()>& call) const {
  try {
    call();
    return true;
  } catch (const JavaException& failure) {
    Log::Warn(this, failure.Message());
    return false;
  }
}

// Asked when the init data arrives, so an uncaught exception would keep the player out of the game.
int AndroidNotifications::GetPermissionStatus(const std::string& channelId) const {
  // Remains -1 if Java throws, a value outside PermissionStatus, so it cannot be mistaken for an
  // answer.
  int status = kNoPermissionStatus;
  Try([&] { status = AskPermissionStatus(channelId); });
  return status;
}

// The prompt takes the focus. When the client has it again, the service tells the backend what the player has decided.
void AndroidNotifications::RequestAndroidNotificationPermission() {
  Try([this] {
    // Where the permission is not supported there is nothing to ask, and no prompt appears.
    if (!Call<bool>("isNotificationPermissionSupported")) return;
    Log::Info(this, "Requesting notification permission");
    AndroidComponentsProvider::CurrentActivity().Call(
        "requestPermissions", std::vector<std::string>{"android.permission.POST_NOTIFICATIONS"}, kPermissionRequest);
  });
}

void AndroidNotifications::CreateNotificationChannel(const NotificationChannel& channel) {
  Try([&] {
    Call("createNotificationChannel", channel.Id, channel.Name, channel.Description, channel.Colour,
         static_cast<int>(channel.Importance), channel.Badges);
  });
}

void AndroidNotifications::SetRemoteNotificationChannel(const std::string& id) {
  Try([&] { Call("setRemoteNotificationChannel", id); });
}

int AndroidNotifications::ScheduleNotification(const std::string& channelId, const NotificationData& notification,
                                               int secondsDelay) {
  if (!_isEnabled) {
    Log::Debug(this, "Trying to schedule a local notification when NotificationsBridge is disabled");
    return -1;
  }
  // Taken before the call because the Java object carries it. The first notification gets 0, the
  // next 1; the disabled path above uses up no id.
  const int id = _nextId++;
  Try([&] {
    const JavaObject reminder = qs::Platform::Get<IJavaBridge>().New(
        "com.orvane.android.NotificationData", id, notification.Title, notification.Text,
        device::ToHashMap(notification.PushData), notification.Profile);
    Call("scheduleLocalNotification", secondsDelay, channelId, reminder,
         *_settings->RestoreNotificationsOnRebootByDefault);
  });
  return id;
}

void AndroidNotifications::CancelNotification(int id) {
  Try([&] { Call("cancelLocalNotification", id); });
}

void AndroidNotifications::CancelAllNotifications() {
  Try([] { Call("cancelAllLocalNotifications"); });
}

void AndroidNotifications::HideAllNotifications() { Call("hideAllDeliveredNotifications"); }

void AndroidNotifications::StartHandlingNotifications() {
  _isReadyForClicks = true;
  // The list is emptied before the first delivery, so a listener that calls this method again
  // delivers nothing twice. Held clicks go out in the order they came.
  for (const auto& each : std::exchange(_heldClicks, {})) Deliver(each);
}

// An invalid text ends as a warning and does not reach the sender of the message. Methods without
// a branch of their own, such as didSubscribeToTopic, are only logged.
void AndroidNotifications::OnCalled(const std::string& method, const std::string& text) {
  try {
    if (method == "didRegisterForRemoteNotifications") return OnRegistered(text);
    if (method == "didReceiveRemoteNotification" || method == "didReceiveLocalNotification") return OnClicked(text);
  } catch (const JsonException& failure) {
    return Log::Warn(this, "{0} got an invalid text: {1}", method, failure.Message());
  }
  if (method == "didFailToRegisterForRemoteNotifications") {
    return Log::Warn(this, "NotificationsBridge registration error = {0}", text);
  }
  Log::Debug(this, "{0} {1}", method, text);
}

void AndroidNotifications::OnRegistered(const std::string& json) {
  const PushRegistration registration = ReadRegistration(json);
  const std::string provider = EnumName(registration.Provider);
  // Set before the event, so a listener that asks RegistrationId gets the new id. If reading
  // throws, the former id stays.
  _registrationId = registration.Id;
  Log::Debug(this, "NotificationsBridge didRegister provider={0}", provider);
  Registered(provider, _registrationId);
}

void AndroidNotifications::OnClicked(const std::string& json) {
  // Both an empty text and a null from the reader count as a click without data and raise no
  // event.
  const auto notification = json.empty() ? nullptr : ReadNotification(json);
  if (!notification) return Log::Debug(this, "The clicked notification has no data");
  if (_isReadyForClicks) return Deliver(notification);
  Log::Debug(this, "The client is not ready for the clicked notification yet");
  _heldClicks.push_back(notification);
}

void AndroidNotifications::Deliver(const std::shared_ptr<const NotificationData>& notification) {
  Log::Debug(this, "Notification {0} was clicked", notification->Id);
  NotificationClicked(notification);
}

}  // namespace qs::marketing
