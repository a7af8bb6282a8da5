#include "client/core/device/application_info_utils.h"

#include "client/core/device/java_calls.h"
#include "engine/device/device.h"

namespace qs::device {
namespace {

template <class Result>
Result CallInfoUtils(const char* method) {
  return OsUtils::JavaCall<Result>("com.orvane.android.ApplicationInfoUtils", method,
                                   AndroidComponentsProvider::CurrentActivity());
}

bool Is(RuntimePlatform platform) { return qs::Platform::Get<IDevice>().Facts.Platform == platform; }

}  // namespace

std::string ApplicationInfoUtils::AppDataPath() {
  if (Is(RuntimePlatform::Android)) return CallInfoUtils<std::string>("getAppDataPath");
  return Is(RuntimePlatform::IPhone) ? "ios" : "editor";
}

int ApplicationInfoUtils::ProcessCountWithSameUID() {
  return Is(RuntimePlatform::Android) ? CallInfoUtils<int>("getNumberOfProcessesWithSameUID") : 1;
}

}  // namespace qs::device
