/*
 * Checks promises that wait for the player: permission prompts, native message boxes and trips to
 * the settings app. A fake Java bridge records the calls made to the phone, and the test then
 * plays the answer by reporting a closed popup, clicking from a Java thread, or pausing and
 * resuming the application. The tests look at both sides of that moment, since a promise must
 * neither settle early nor miss its answer.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/main_thread.h"
#include "client/core/device/android_permissions.h"
#include "client/core/device/engine_lifecycle.h"
#include "client/core/device/external_navigation_service.h"
#include "client/core/device/impl/native_message_box.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::device {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum Permission;

constexpr const char* kActivity = "com.orvane.application.ApplicationActivity";
constexpr const char* kStorage = "android.permission.READ_EXTERNAL_STORAGE";
constexpr const char* kPhone = "android.permission.READ_PHONE_STATE";

// A phone on which the player has permanently denied some permissions.
class PermissionsTest : public testing::Test {
 protected:
  PermissionsTest() {
    java.SetField(kActivity, "context", java.Object(kActivity));
    // The handlers refer to the vectors themselves, so a test that changes granted or askable
    // later changes the phone's next answer.
    const auto tell = [&](const char* method, std::vector<std::string>& names) {
      java.On(kActivity, method, [&](const JavaArguments& arguments) -> JavaValue {
        return std::ranges::count(names, arguments.at(1).As<std::string>()) > 0;
      });
    };
    tell("hasPermissionFor", granted);
    tell("willPermissionRequestShowPopup", askable);
    permissions.PermissionsProvider = IPermissionsProvider::Create();
  }

  // Records the result of each promise, in order.
  void Escalate(Permission permission) {
    permissions.EscalatePermissionIfRequired(permission)->Then([this](bool isGranted) {
      answers.push_back(isGranted);
    });
  }
  // The prompts shown to the player.
  std::vector<std::string> Prompts() const {
    std::vector<std::string> prompts;
    for (const std::string& call : java.Calls()) {
      // Cuts off the class name and the dot after it. This suits only calls on the activity,
      // because substr throws when a call is shorter than that prefix.
      const auto method = call.substr(std::string(kActivity).size() + 1);
      // Queries such as hasPermissionFor are recorded too, but the player sees nothing of them.
      if (method.starts_with("request") || method.starts_with("launch")) prompts.push_back(method);
    }
    return prompts;
  }

  // The order of these members matters: each is initialized from those above it, and the engine is
  // destroyed before the platform it runs on.
  FakePlatform platform;
  FakeJavaBridge& java = *platform.Java;
  const std::shared_ptr<Engine> engine = Make<Engine>();
  AndroidPermissions& permissions = engine->GetScene().Create("Permissions").Add<AndroidPermissions>();
  std::vector<std::string> granted;
  // Lists the permissions for which a popup can still appear; clearing it leaves the settings
  // screen as the only way.
  std::vector<std::string> askable{kStorage, kPhone};
  std::vector<bool> answers;
};

TEST_F(PermissionsTest, AsksOnceAndTellsEveryoneWhatThePlayerChose) {
  Escalate(ReadPhoneState);
  // While a request is open, further ones share its promise and show no second popup.
  EXPECT_EQ(permissions.EscalatePermissionIfRequired(ReadPhoneState),
            permissions.EscalatePermissionIfRequired(ReadPhoneState));
  EXPECT_THAT(Prompts(),
              ElementsAre("requestUserPermissionFor(android.app.Activity, \"" + std::string(kPhone) + "\")"));
  // An empty name, a short one, another permission and an unknown one must all leave the phone
  // request open.
  for (const char* stray : {"", "short", kStorage, "android.permission.CAMERA"}) {
    permissions.OnPermissionPopupComplete(stray);
  }
  EXPECT_THAT(answers, IsEmpty());
  // Must be set before the popup is reported closed: the report carries only a name, and the
  // result is asked from the phone.
  granted = {kPhone};
  permissions.OnPermissionPopupComplete(kPhone);
  EXPECT_THAT(answers, ElementsAre(true));

  // Empties the record, so that Prompts sees only calls made after the grant.
  java.TakeCalls();
  Escalate(ReadPhoneState);
  EXPECT_THAT(answers, ElementsAre(true, true));
  EXPECT_THAT(Prompts(), IsEmpty());
  EXPECT_EQ(java.LiveHandles(), 0);
}

TEST_F(PermissionsTest, IgnoresAnUnknownNameWhileStorageIsAskedFor) {
  Escalate(ReadExternalStorage);
  permissions.OnPermissionPopupComplete("android.permission.CAMERA");
  EXPECT_THAT(answers, IsEmpty());
  // The right name settles the request, as false because nothing was granted.
  permissions.OnPermissionPopupComplete(kStorage);
  EXPECT_THAT(answers, ElementsAre(false));
}

TEST_F(PermissionsTest, LeavesARequestOpenWithoutAProvider) {
  // Without a provider nobody can tell what the player chose, so even a matching report leaves the
  // promise pending.
  permissions.PermissionsProvider = nullptr;
  Escalate(ReadPhoneState);
  permissions.OnPermissionPopupComplete(kPhone);
  EXPECT_THAT(answers, IsEmpty());
}

TEST_F(PermissionsTest, SettlesEverythingWhenTheSettingsClose) {
  askable.clear();
  Escalate(ReadExternalStorage);
  Escalate(ReadPhoneState);
  EXPECT_THAT(Prompts(), ElementsAre("launchPermissionsSettings()", "launchPermissionsSettings()"));
  granted = {kPhone};
  // This text names no permission. It settles all open requests, each by its own state on the
  // phone: storage is refused and the phone state granted.
  permissions.OnPermissionPopupComplete("SHOW_SETTINGS_REQUEST");
  EXPECT_THAT(answers, ElementsAre(false, true));
}

TEST_F(PermissionsTest, LetsAListenerExplainFirst) {
  Action goOn;
  permissions.Show += [&](Permission permission, bool needsSettings, const Action& next) {
    EXPECT_EQ(permission, ReadPhoneState);
    EXPECT_FALSE(needsSettings);
    // Keeps a copy, because the prompt is held back until this action is called, here long after
    // the listener has returned.
    goOn = next;
  };
  Escalate(ReadPhoneState);
  EXPECT_THAT(Prompts(), IsEmpty());
  goOn();
  EXPECT_EQ(Prompts().size(), 1u);
}

class MessageBoxTest : public testing::Test {
 protected:
  static constexpr const char* kBox = "com.orvane.android.NativeMessageBox";
  static constexpr const char* kClick = "com.orvane.android.NativeMessageBox$ButtonClickCallback";

  MessageBoxTest() {
    java.Answer(kBox, "instance", java.Object(kBox));
    // The tests look for showMessage right after Show, so the Runnable must have run by the time
    // this returns.
    java.On("android.app.Activity", "runOnUiThread", [this](const JavaArguments&) {
      java.CallBackFromJavaThread("java.lang.Runnable", "run");
      return JavaValue();
    });
  }
  void Show(const std::string& name) {
    box->ShowMessageBox("Title", name, "Ok")->Then([this, name] {
      EXPECT_TRUE(MainThread::IsCurrent());
      pressed.push_back(name);
    });
  }

  FakePlatform platform;
  FakeJavaBridge& java = *platform.Java;
  const std::shared_ptr<NativeMessageBox> box = Make<NativeMessageBox>();
  std::vector<std::string> pressed;
};

TEST_F(MessageBoxTest, ReportsTheClickOnTheMainThread) {
  Show("first");
  EXPECT_THAT(java.Calls(), testing::Contains("com.orvane.android.NativeMessageBox.showMessage("
                                              "android.app.Activity, \"Title\", \"first\", \"Ok\")"));
  Show("second");
  // One click arrives after two boxes were shown and counts for the second; the first is never
  // reported. The click comes from a Java thread, so its result waits until the main thread drains
  // its queue.
  java.CallBackFromJavaThread(kClick, "onClick");
  EXPECT_THAT(pressed, IsEmpty());
  MainThread::Drain();
  EXPECT_THAT(pressed, ElementsAre("second"));
}

TEST_F(MessageBoxTest, CountsAsPressedWhereThereIsNone) {
  platform.Device->Facts.Platform = RuntimePlatform::Linux;
  Show("box");
  // Fulfilled within Show itself, without a drain and without any Java call.
  EXPECT_THAT(pressed, ElementsAre("box"));
  EXPECT_THAT(java.Calls(), IsEmpty());
}

TEST(ExternalNavigation, WaitsForThePlayersReturn) {
  IEngineLifecycle lifecycle;
  const auto service = ExternalNavigationServiceFactory::Create(lifecycle);
  std::vector<std::string> returned;
  lifecycle.ApplicationPaused(false);
  service->OpenAppSettings()->Then([&] { returned.push_back("first"); });
  // The later request takes the place of the earlier one, whose promise stays open.
  service->OpenAppSettings()->Then([&] { returned.push_back("second"); });
  lifecycle.ApplicationPaused(true);
  EXPECT_THAT(returned, IsEmpty());
  lifecycle.ApplicationPaused(false);
  // A second resume without a pause in between must not report the return again.
  lifecycle.ApplicationPaused(false);
  EXPECT_THAT(returned, ElementsAre("second"));
}

}  // namespace
}  // namespace qs::device
