#include "client/core/device/impl/native_message_box.h"

#include "base/log/log.h"
#include "base/main_thread.h"
#include "client/core/device/java_calls.h"
#include "engine/device/device.h"

namespace qs::device {
namespace {

void ShowAndroidBox(const std::string& title, const std::string& message, const std::string& buttonTitle,
                    const Action& onClick) {
  IJavaBridge& java = qs::Platform::Get<IJavaBridge>();
  const auto box = OsUtils::JavaCall<JavaObject>("com.orvane.android.NativeMessageBox", "instance");
  box.Call("setButtonClickCallback", java.Implement({.Name = "com.orvane.android.NativeMessageBox$ButtonClickCallback",
                                                     .Methods = {{"onClick", [onClick](const auto&) { onClick(); }}}}));

  const auto show = [box, title, message, buttonTitle](const JavaArguments&) {
    box.Call("showMessage", AndroidComponentsProvider::CurrentActivity(), title, message, buttonTitle);
  };
  AndroidComponentsProvider::CurrentActivity().Call(
      "runOnUiThread", java.Implement({.Name = "java.lang.Runnable", .Methods = {{"run", show}}}));
}

}  // namespace

std::shared_ptr<IPromise<>> NativeMessageBox::ShowMessageBox(const std::string& title, const std::string& message,
                                                             const std::string& buttonTitle) {
  const auto pressed = Make<Promise<>>();
  ShowMessageBox(title, message, buttonTitle, [pressed] { MainThread::Run([pressed] { pressed->Dispatch(); }); });
  return pressed;
}

void NativeMessageBox::ShowMessageBox(const std::string& title, const std::string& message,
                                      const std::string& buttonTitle, const Action& onClick) {
  if (qs::Platform::Get<IDevice>().Facts.Platform == RuntimePlatform::Android) {
    return ShowAndroidBox(title, message, buttonTitle, onClick);
  }
  Log::Info(this, "Native message box not supported on editor");
  onClick();
}

}  // namespace qs::device
