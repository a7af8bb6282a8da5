/*
 * Registers answers at the Java bridge for the Google classes that the client calls. The
 * constructor does all the work; after it, the handlers serve the calls. The ids are made once at
 * construction, whereas the two public flags are read anew at each call. Firebase's methods return
 * at once and give their results to a listener from the thread pool.
 */
#include "sandbox/phone/google_services.h"

#include <string>
#include <utility>

#include "base/callback.h"
#include "base/thread_pool.h"
#include "engine/device/device.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::sandbox {
namespace {

const std::string kFirebase = "com.orvane.android.firebase.";
constexpr const char* kAdvertising = "com.google.android.gms.ads.identifier.AdvertisingIdClient";
constexpr const char* kSettings = "android.provider.Settings$Secure";

// With the unique id "abc", the purpose "instance" gives "instance-abc". The device must be in
// place on the platform before this runs.
std::string IdFor(const std::string& purpose) { return purpose + '-' + Platform::Get<IDevice>().Facts.UniqueId; }

}  // namespace

GoogleServices::GoogleServices(std::shared_ptr<FakeJavaBridge> bridge) : _java(std::move(bridge)) {
  FakeJavaBridge& java = *_java;
  const auto answer = [&](const std::string& className, const char* method, auto value) {
    // Calls value for each request instead of keeping its result, so a flag that changes after
    // construction shows in the next answer.
    java.On(className, method, [value](const JavaArguments&) { return JavaValue(value()); });
  };
  java.Answer("android.app.Activity", "getApplicationContext", java.Object("android.content.Context"));
  java.Answer("android.app.Activity", "getContentResolver", java.Object("android.content.ContentResolver"));

  answer(kFirebase + "GoogleApiProvider", "isAvailable", [this] { return IsAvailable; });
  // The last text is the error.
  const auto tell = [&](const char* method, const char* listener, const char* callback, const auto&... texts) {
    java.OnCall(kFirebase + "FirebaseProvider", method, {this, [=, this](const JavaArguments&) {
                                                           // The task takes its own share of the bridge and
                                                           // copies of the texts, so it needs nothing of this
                                                           // object once it runs.
                                                           ThreadPool::Run([=, bridge = _java] {
                                                             // A native thread has to be attached before it may
                                                             // call into Java, and it must stay so until the
                                                             // callback returns.
                                                             const JavaThread attached(*bridge);
                                                             bridge->CallBack(kFirebase + listener, callback, texts...);
                                                           });
                                                         }});
  };
  tell("getAppInstanceId", "OnAppInstanceIdReceivedListener", "onAppInstanceIdReceived", IdFor("app-instance"), "");
  tell("getInstanceId", "OnInstanceIdReceivedListener", "onInstanceIdReceived", IdFor("instance"), "");
  // A deletion has no id to give, so its single text is the error.
  tell("deleteInstanceId", "OnInstanceIdDeletedListener", "onInstanceIdDeleted", "");

  java.On(kAdvertising, "getAdvertisingIdInfo", [this, info = java.Object(kAdvertising)](const JavaArguments&) {
    if (!IsAvailable) throw JavaException("GooglePlayServicesNotAvailableException", "no Google services");
    return JavaValue(info);
  });
  // Google's class and the system settings share this id, so the client gets the same one
  // whichever it asks.
  const auto id = [text = IdFor("advertising")] { return text; };
  answer(kAdvertising, "getId", id);
  answer(kAdvertising, "isLimitAdTrackingEnabled", [this] { return IsTrackingLimited; });
  answer(kSettings, "getString", id);
  answer(kSettings, "getInt", [this] { return IsTrackingLimited ? 1 : 0; });

  java.Answer("com.orvane.android.MetaInstallReferrer", "getInstallAttributes", JavaObject());
}

}  // namespace qs::sandbox
