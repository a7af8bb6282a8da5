/*
 * Turns chat requests into calls, by name, to one Java class and brings its unread count back as
 * an event. CallIntercom makes the outgoing calls. Initialise starts the SDK and connects the
 * listener for the count, and Logout does nothing before that. The other methods do not check
 * _isInitialised, so calling them in a sensible order is up to the caller.
 */
#include "client/features/marketing/support_chat/impl/intercom.h"

#include <utility>

#include "base/exception.h"
#include "base/log/log.h"
#include "base/main_thread.h"
#include "client/core/device/java_calls.h"

namespace qs::marketing {
namespace {

template <class Result = void, class... Args>
Result CallIntercom(const char* method, const Args&... arguments) {
  return device::OsUtils::JavaCall<Result>("com.orvane.intercom.Intercom", method, arguments...);
}

}  // namespace

void Intercom::SetDebugLog(bool isOn) {
  // Java hears only of changes. The flag starts as false, so a first call with false sends
  // nothing.
  if (std::exchange(_logsDebugLines, isOn) != isOn) CallIntercom("setDebugLogging", isOn);
}

void Intercom::SetShowInAppMessages(bool areShown) {
  CallIntercom(areShown ? "showInAppMessages" : "hideInAppMessages");
}

void Intercom::SetShowLauncher(bool isShown) { CallIntercom(isShown ? "showLauncher" : "hideLauncher"); }

void Intercom::Initialise(const std::string& apiKey, const std::string& appId) {
  if (_isInitialised) return Debug("The second initialisation is ignored");
  CallIntercom("initialise", apiKey, appId);
  const Callback<int> changed(this, [this](int count) { UnreadConversationCountDidChange(count); });
  // The count is read out before the hand-over, so the task on the main thread does not depend on
  // the Java arguments still being there.
  const auto onCountUpdate = [changed](const JavaArguments& arguments) {
    MainThread::Run([changed, count = arguments.at(0).As<int>()] { changed(count); });
  };
  CallIntercom(
      "addUnreadConversationCountListener",
      qs::Platform::Get<IJavaBridge>().Implement({.Name = "io.intercom.android.sdk.UnreadConversationCountListener",
                                                  .Methods = {{"onCountUpdate", onCountUpdate}}}));
  // Set last: if a Java call above throws, a later Initialise runs again from the start.
  _isInitialised = true;
}

void Intercom::InitSecureMode(const std::string& secureHash) {
  if (secureHash.empty()) return Log::Debug(this, "Empty Hash");
  CallIntercom("setSecureMode", secureHash);
}

void Intercom::RegisterForLaterInitialisation() { CallIntercom("registerForLaterInitialisation"); }

void Intercom::RegisterUser(const std::string& userId, const std::string& email, const Attributes& attributes) {
  if (userId.empty() && email.empty()) {
    throw ArgumentException("Both User ID and email cannot be null! User will not be registered.");
  }
  CallIntercom("registerIdentifiedUser", userId, email,
               attributes.empty() ? JavaObject() : device::ToHashMap(attributes));
}

void Intercom::RegisterAnonymousUser() { CallIntercom("registerUnidentifiedUser"); }

void Intercom::UpdateUserAttributes(Attributes& userData, const Attributes& customAttributes) {
  // insert does not overwrite: {a: 1} with the custom {a: 2, b: 3} becomes {a: 1, b: 3}, and this
  // changes the caller's own map.
  userData.insert(customAttributes.begin(), customAttributes.end());
  if (userData.empty()) return Log::Debug(this, "UserData dictionary cannot be empty");
  CallIntercom("updateUser", device::ToHashMap(userData));
}

void Intercom::Logout() {
  // _isInitialised stays true after a logout, so a repeated logout also reaches Java.
  if (!_isInitialised) return Debug("Not initialised or already logged out");
  CallIntercom("logout");
}

void Intercom::PresentMessenger() { CallIntercom("presentMessenger"); }

void Intercom::ShowMessageComposer(const std::string& message) { CallIntercom("displayMessageComposer", message); }

void Intercom::DisplayArticle(const std::string& id) {
  if (!id.empty()) CallIntercom("displayArticle", id);
}

void Intercom::DisplayCarousel(const std::string& id) {
  if (!id.empty()) CallIntercom("displayCarousel", id);
}

void Intercom::HideIntercom() { CallIntercom("hideIntercom"); }

void Intercom::SetBottomPadding(float padding) {
  // Zero, negative and NaN paddings are ignored. Fractions are cut off, so 12.9 is sent as 12 and
  // 0.5 as 0.
  if (padding > 0) CallIntercom("setBottomPadding", static_cast<int>(padding));
}

int Intercom::GetUnreadConversationCount() const { return CallIntercom<int>("getUnreadConversationCount"); }

void Intercom::RegisterEvent(const std::string& name, const Attributes& data) {
  if (name.empty()) throw OperationCancelledException("Cannot log an event with no name!");
  CallIntercom("logEvent", name, device::ToHashMap(data));
}

void Intercom::Debug(const char* line) const {
  if (_logsDebugLines) Log::Debug(this, line);
}

}  // namespace qs::marketing
