#pragma once

#include <string>

#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::device {

// Calls the application's Java classes. Java handles are released before a call returns, even if it fails.
struct OsUtils {
  // Calls a static method.
  template <class Result = void, class... Args>
  static Result JavaCall(const std::string& className, const std::string& method, const Args&... arguments) {
    return qs::Platform::Get<IJavaBridge>().Class(className).template Call<Result>(method, arguments...);
  }
};

struct AndroidComponentsProvider {
  // The activity in which the client runs. Most Java calls need it.
  static JavaObject CurrentActivity() {
    return qs::Platform::Get<IJavaBridge>().Class(kJavaPlayerClass).Field<JavaObject>("currentActivity");
  }
};

}  // namespace qs::device
