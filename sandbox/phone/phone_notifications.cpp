/*
 * Plays the phone's notification service for the client: handlers on the fake Java bridge take its
 * calls, and the question methods show the player either a permission request or a due reminder. A
 * reminder is built over several calls, from the map, through the data object, to the scheduling,
 * so each step uses what the one before has left in the fields. No timer makes a reminder due;
 * FindDue compares its time with the clock whenever somebody asks. The permission request goes
 * before a due reminder in the question, in its answers and in Answer. Results for the client
 * leave through Tell on a pool thread, except an opened reminder, which goes as a scene message.
 */
#include "sandbox/phone/phone_notifications.h"

#include <algorithm>
#include <utility>

#include "base/callback.h"
#include "base/clock.h"
#include "base/exception.h"
#include "base/main_thread.h"
#include "base/thread_pool.h"
#include "engine/engine.h"
#include "engine/files/local_files.h"
#include "engine/native/scene_message.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::sandbox {
namespace {

constexpr const char* kApi = "com.orvane.android.NotificationsApi";
constexpr const char* kHashMap = "java.util.HashMap";
constexpr int kGooglePush = 1;
constexpr int kFirstPushId = 10000;

std::string ClickOn(int id, const std::string& title, const std::string& text, const std::string& profile,
                    JsonObject data) {
  return Json(JsonObject{{"id", id},
                         {"title", title},
                         {"text", text},
                         {"notification_profile", profile},
                         {"user_data", std::move(data)}})
      .ToString();
}

}  // namespace

PhoneNotifications::PhoneNotifications(std::shared_ptr<FakeJavaBridge> java, std::string file)
    : _java(std::move(java)), _file(std::move(file)) {
  const LocalFiles files;
  // Without the file _isAllowed stays empty, which means that the player has not been asked yet. A
  // file without the member counts as a refusal.
  if (files.IsFile(_file)) _isAllowed = Json::Parse(files.Read(_file))["isAllowed"].Or(false);
  AddPermission();
  AddChannels();
  AddPushes();
  AddReminders();
}

// The function gets the arguments and returns the result.
template <class Function>
void PhoneNotifications::On(const char* method, Function function) {
  // This callback type returns nothing, so the result travels through its second parameter.
  const Callback<const JavaArguments&, JavaValue&> call(
      this, [function](const JavaArguments& arguments, JavaValue& result) { result = function(arguments); });
  _java->On(kApi, method, [call](const JavaArguments& arguments) {
    JavaValue result;
    call(arguments, result);
    return result;
  });
}

void PhoneNotifications::AddPermission() {
  On("isNotificationPermissionSupported", [](const auto&) { return true; });
  // An empty optional equals neither true nor false. Before the first answer, this and
  // shouldShowRationale therefore both return false.
  On("hasPermission", [this](const auto&) { return _isAllowed == true; });
  On("shouldShowRationale", [this](const auto&) { return _isAllowed == false; });
  // The negation tests whether the optional is empty, not the value in it. After either answer a
  // further request raises no question.
  _java->OnCall("android.app.Activity", "requestPermissions",
                {this, [this](const auto&) { _asksPermission = !_isAllowed; }});
}

void PhoneNotifications::AddChannels() {
  On("isNotificationEnabled", [this](const JavaArguments& arguments) {
    // A null channel gives true even without the permission. A named one must have been created
    // since the start, because the channels are not saved.
    return arguments.at(1).IsNull() || _channels.contains(arguments.at(1).As<std::string>());
  });
  _java->OnCall(kApi, "createNotificationChannel", {this, [this](const JavaArguments& arguments) {
                                                      _channels.insert(arguments.at(0).As<std::string>());
                                                    }});
}

void PhoneNotifications::AddPushes() {
  On("initialize", [this](const auto&) {
    _isListening = true;
    // The exchange empties the field, so a second initialize does not deliver the same tap again.
    if (!_tappedPush.empty()) Tell("didReceiveRemoteNotification", std::exchange(_tappedPush, {}));
    return true;
  });
  On("registerForNotifications", [this](const auto&) {
    const Json registration = JsonObject{{"provider", kGooglePush}, {"registration_id", kPushToken}};
    Tell("didRegisterForRemoteNotifications", registration.ToString());
    return true;
  });
}

void PhoneNotifications::AddReminders() {
  // Other threads fill maps for the monitoring.
  _java->OnCall(kHashMap, "new", {this, [this](const auto&) {
                                    // All maps made on the main thread share this one field.
                                    // Clearing it here keeps the entries of an earlier map out of
                                    // the next reminder.
                                    if (MainThread::IsCurrent()) _map.clear();
                                  }});
  // Values that are not strings are skipped, so a reminder's data holds text only.
  const Callback<const JavaArguments&> put(this, [this](const JavaArguments& arguments) {
    const auto* text = std::get_if<std::string>(&arguments.at(1).Get());
    if (text && MainThread::IsCurrent()) _map[arguments.at(0).As<std::string>()] = *text;
  });
  // This needs On rather than OnCall because put has a result, which is a default JavaValue here.
  _java->On(kHashMap, "put", [put](const JavaArguments& arguments) {
    put(arguments);
    return JavaValue();
  });
  _java->OnCall("com.orvane.android.NotificationData", "new", {this, [this](const JavaArguments& arguments) {
                                                                 // The data is copied from _map, not read from
                                                                 // argument 3, so a map that is filled later does not
                                                                 // change this reminder. Due is set only by the
                                                                 // scheduling.
                                                                 _reminder = {
                                                                     .Id = arguments.at(0).As<int>(),
                                                                     .Title = arguments.at(1).As<std::string>(),
                                                                     .Text = arguments.at(2).As<std::string>(),
                                                                     .Data = _map,
                                                                     .Profile = arguments.at(4).As<std::string>()};
                                                               }});
  const auto on = [this](const char* method, Callback<const JavaArguments&> call) {
    _java->OnCall(kApi, method, std::move(call));
  };
  on("scheduleLocalNotification", {this, [this](const JavaArguments& arguments) {
                                     // A reminder for a channel that was never created is dropped
                                     // without an error.
                                     if (!_channels.contains(arguments.at(1).As<std::string>())) return;
                                     // The delay counts from this call: 60 seconds, scheduled when
                                     // the monotonic clock shows 100, are due at 160.
                                     _reminder.Due = Clock::Current()->Monotonic() +
                                                     TimeSpan::FromSeconds(arguments.at(0).As<int>());
                                     // An id that is already in use replaces the earlier reminder,
                                     // even one that is due.
                                     _reminders[_reminder.Id] = _reminder;
                                   }});
  // The player still sees what was due already.
  on("cancelLocalNotification", {this, [this](const JavaArguments& arguments) {
                                   std::erase_if(_reminders, [id = arguments.at(0).As<int>()](const auto& each) {
                                     return each.first == id && !each.second.IsDue();
                                   });
                                 }});
  on("cancelAllLocalNotifications",
     {this, [this](const auto&) { std::erase_if(_reminders, [](const auto& each) { return !each.second.IsDue(); }); }});
  // The counterpart of cancelling: it removes what is due and keeps what still waits for its time.
  on("hideAllDeliveredNotifications",
     {this, [this](const auto&) { std::erase_if(_reminders, [](const auto& each) { return each.second.IsDue(); }); }});
}

// The task holds copies of the strings and its own reference to the bridge, and does not use this
// object, so it may run after the object is gone.
void PhoneNotifications::Tell(const std::string& method, const std::string& text) const {
  ThreadPool::Run([java = _java, method, text] {
    const JavaThread attached(*java);
    java->CallBack("com.orvane.android.INativeCallback", method, text);
  });
}

bool PhoneNotifications::Reminder::IsDue() const { return Due <= Clock::Current()->Monotonic(); }

// The one that has been due for the longest time, or null.
const PhoneNotifications::Reminder* PhoneNotifications::FindDue() const {
  // With reminders due at 5 and 8 and the clock at 10, this finds the one due at 5. The end check
  // must come first, since an empty map has no element to look at. Without the permission due
  // reminders stay in the map but are not shown. The pointer leads into _reminders and is valid
  // until that entry is erased.
  const auto first = std::ranges::min_element(_reminders, {}, [](const auto& each) { return each.second.Due; });
  return first != _reminders.end() && first->second.IsDue() && _isAllowed == true ? &first->second : nullptr;
}

bool PhoneNotifications::IsAsked() const { return _asksPermission || FindDue(); }

// Call this only while IsAsked returns true, because the reminder is used without a null check.
std::string PhoneNotifications::Question() const {
  if (_asksPermission) return "Allow Quellstar to send\nyou notifications?";
  const Reminder& due = *FindDue();
  return due.Title + '\n' + due.Text;
}

std::vector<std::string> PhoneNotifications::Answers() const {
  if (_asksPermission) return {"Allow", "Don't allow"};
  return {"Open", "Swipe away"};
}

void PhoneNotifications::Answer(std::size_t index) {
  const bool isYes = index == 0;
  // Reads and clears the flag in one step, so the next question can be a reminder that became due
  // meanwhile.
  if (std::exchange(_asksPermission, false)) {
    _isAllowed = isYes;
    LocalFiles().Replace(_file, Json(JsonObject{{"isAllowed", isYes}}).ToString());
    return Engine::Current().Focus(true);  // the question had it
  }
  const Reminder* due = FindDue();
  if (!due) throw InvalidOperationException("The phone shows no notification");
  // The copy must be made before the erase, which destroys what due points to.
  const Reminder answered = *due;
  _reminders.erase(answered.Id);
  // Swiping away only removes the reminder; the client is not told.
  if (!isYes) return;
  SendSceneMessage("NotificationsBridge", "didReceiveLocalNotification",
                   ClickOn(answered.Id, answered.Title, answered.Text, answered.Profile, answered.Data));
}

void PhoneNotifications::TapPush(JsonObject action) {
  const std::string click =
      ClickOn(kFirstPushId, "News from Quellstar", "Tap to see more", "", {{"defaultAction", std::move(action)}});
  // Before initialize there is nobody to call, so the tap is kept until then. A second early tap
  // replaces the first.
  if (_isListening) return Tell("didReceiveRemoteNotification", click);
  _tappedPush = click;
}

// Known names become the type, and the value goes under the member that belongs to it:
// "redirect=shop" gives type redirect and deep_link_value shop. Another name keeps its own member
// under the type openApp: "offer_id=promotion" gives type openApp and offer_id promotion.
JsonObject PhoneNotifications::ReadAction(const std::string& text) {
  static const std::map<std::string, std::string> kMembers = {
      {"redirect", "deep_link_value"}, {"openUrl", "data"}, {"openURLWebview", "external_url"}};
  // Only the first = separates, so a value may contain more of them: "openUrl=x?a=b" gives the
  // value "x?a=b".
  const std::size_t end = text.find('=');
  if (end == text.npos) throw ArgumentException('"' + text + "\" is not a name, =, and a value");
  const std::string name = text.substr(0, end), value = text.substr(end + 1);
  const auto action = kMembers.find(name);
  if (action == kMembers.end()) return {{"type", "openApp"}, {name, value}};
  return {{"type", name}, {action->second, value}};
}

}  // namespace qs::sandbox
