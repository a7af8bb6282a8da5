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

// Makes a java.util.HashMap of strings. Takes any map, or list of pairs.
template <class Entries>
JavaObject ToHashMap(const Entries& entries) {
  const JavaObject map = qs::Platform::Get<IJavaBridge>().New("java.util.HashMap");
  // "put" returns the previous value, so the call needs a result type.
  for (const auto& [key, value] : entries) map.Call<JavaObject>("put", std::string(key), std::string(value));
  return map;
}

struct AndroidComponentsProvider {
  // The activity in which the client runs. Most Java calls need it.
  static JavaObject CurrentActivity() {
    return qs::Platform::Get<IJavaBridge>().Class(kJavaPlayerClass).Field<JavaObject>("currentActivity");
  }
};

}  // namespace qs::device
