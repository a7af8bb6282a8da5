/*
 * Reaches Firebase through a Java provider object and turns its listener callbacks into tasks. The
 * constructor creates the provider if Google's services are available, then applies the analytics
 * permission. Both id methods go through AskForId to Ask, while the deletion uses Ask directly.
 * The texts of an answer are read by position: the first is the id and the last is the error.
 */
#include "client/features/marketing/tracking/impl/firebase.h"

#include <utility>

#include "base/completion_source.h"
#include "base/log/log.h"
#include "base/main_thread.h"
#include "client/core/device/java_calls.h"
#include "client/features/marketing/tracking/analytics_collection_permission_provider.h"

namespace qs::marketing {
namespace {

const std::string kPackage = "com.orvane.android.firebase.";

}  // namespace

Firebase::Firebase() {
  const JavaObject activity = device::AndroidComponentsProvider::CurrentActivity();
  if (device::OsUtils::JavaCall<bool>(kPackage + "GoogleApiProvider", "isAvailable", activity)) {
    _provider = Platform::Get<IJavaBridge>().New(kPackage + "FirebaseProvider",
                                                 activity.Call<JavaObject>("getApplicationContext"));
  }
  // The event tells of changes, so the current permission is applied first.
  SetCollectionEnabled(_permission.IsCollectionEnabled());
  _permission.OnPermissionChanged += {this, &Firebase::SetCollectionEnabled};
}

void Firebase::SetCollectionEnabled(bool isEnabled) {
  Log::Debug(this, "SetAnalyticsCollectionEnabled enabled:{0}", isEnabled);
  if (_provider) _provider.Call("setAnalyticsCollectionEnabled", isEnabled);
}

Task<std::string> Firebase::GetAppInstanceId() {
  if (!_provider) return Task<std::string>::FromResult("TestAppInstranceID");  // as the backend knows it
  return AskForId("getAppInstanceId", "OnAppInstanceIdReceivedListener", "onAppInstanceIdReceived");
}

Task<std::string> Firebase::GetInstanceId() {
  return AskForId("getInstanceId", "OnInstanceIdReceivedListener", "onInstanceIdReceived");
}

Task<> Firebase::DeleteInstanceId() {
  // Without a provider there is nothing to delete, so this ends quietly, while AskForId throws.
  if (!_provider) co_return;
  const auto answer = co_await Ask("deleteInstanceId", "OnInstanceIdDeletedListener", "onInstanceIdDeleted");
  if (!answer.back().empty()) throw Exception(answer.back());
}

// Takes the strings by value, because a coroutine that kept references would outlive the callers'
// temporaries.
Task<std::string> Firebase::AskForId(std::string method, std::string listener, std::string callback) {
  if (!_provider) throw Exception("This phone has no Firebase");
  const auto answer = co_await Ask(method, listener, callback);
  // An empty id counts as a failure, even if the error text is empty too.
  if (answer.front().empty()) throw Exception(answer.back());
  co_return answer.front();
}

Task<std::vector<std::string>> Firebase::Ask(const std::string& method, const std::string& listener,
                                             const std::string& callback) {
  Log::Debug(this, method);
  const CompletionSource<std::vector<std::string>> source;
  // Copies the method's name and the source, and does not use this, as the answer may come after
  // Ask has returned.
  const auto answer = [=](const JavaArguments& arguments) {  // on a Java thread
    std::vector<std::string> texts;
    for (const JavaValue& each : arguments) texts.push_back(each.As<std::string>());
    // Moves over to the main thread, so that the task is not completed on the Java thread.
    MainThread::Run([=] {
      Log::Debug(nullptr, "{0}: {1}", method, texts.back().empty() ? "success" : "error: " + texts.back());
      source.TrySetResult(texts);
    });
  };
  _provider.Call(method, Platform::Get<IJavaBridge>().Implement({kPackage + listener, {{callback, answer}}}));
  return source.GetTask();
}

}  // namespace qs::marketing
