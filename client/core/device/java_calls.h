#pragma once

#include <string>

#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::device {

// What the client asks of the application's Java classes. The handles that it takes are released before it returns,
// also when the call fails.
struct OsUtils {
  // A static method.
  template <class Result = void, class... Args>
  static Result JavaCall(const std::string& className, const std::string& method, const Args&... arguments) {
    return qs::Platform::Get<IJavaBridge>().Class(className).template Call<Result>(method, arguments...);
  }
};

struct AndroidComponentsProvider {
  // The activity in which the client runs. Most Java calls want it.
  static JavaObject CurrentActivity() {
    return qs::Platform::Get<IJavaBridge>().Class(kJavaPlayerClass).Field<JavaObject>("currentActivity");
  }
};

}  // namespace qs::device
