#include "client/core/device/impl/android_version.h"

#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::device {

AndroidVersion::AndroidVersion() {
  const JavaObject version = qs::Platform::Get<IJavaBridge>().Class("android.os.Build$VERSION");
  SdkInt = version.Field<int>("SDK_INT");
  if (SdkInt > 22) {
    BaseOs = version.Field<std::string>("BASE_OS");
    SecurityPatch = version.Field<std::string>("SECURITY_PATCH");
    PreviewSdkInt = version.Field<int>("PREVIEW_SDK_INT");
  }
  Codename = version.Field<std::string>("CODENAME");
  Incremental = version.Field<std::string>("INCREMENTAL");
  Release = version.Field<std::string>("RELEASE");
  Sdk = version.Field<std::string>("SDK");
}

std::string AndroidVersion::ToString() const {
  return "BASE_OS=" + BaseOs + ";CODENAME=" + Codename + ";INCREMENTAL=" + Incremental +
         ";PREVIEW_SDK_INT=" + std::to_string(PreviewSdkInt) + ";RELEASE=" + Release + ";SDK=" + Sdk +
         ";SDK_INT=" + std::to_string(SdkInt) + ";SECURITY_PATCH=" + SecurityPatch;
}

}  // namespace qs::device
