#pragma once

#include "base/object.h"
#include "client/core/device/java_calls.h"
#include "client/core/device/url_opener.h"
#include "engine/device/device.h"

namespace qs::device {

class UrlOpener final : public Object, public IUrlOpener {
 public:
  void OpenUrl(const std::string& url) override {
    IDevice& device = qs::Platform::Get<IDevice>();
    if (device.Facts.Platform == RuntimePlatform::Android) {
      StartViewingActivity(url);
    } else if (!device.OpenUrl(url)) {
      throw Exception("The device refused to open the address.");
    }
  }

 private:
  static void StartViewingActivity(const std::string& url) {
    const JavaObject activity = AndroidComponentsProvider::CurrentActivity();
    const auto address = OsUtils::JavaCall<JavaObject>("android.net.Uri", "parse", url);
    const JavaObject intent =
        qs::Platform::Get<IJavaBridge>().New("android.content.Intent", "android.intent.action.VIEW", address);
    activity.Call("startActivity", intent);
  }
};

}  // namespace qs::device
