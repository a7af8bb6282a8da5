#include "client/core/monitoring/impl/java_map.h"

#include <utility>

#include "base/log/log.h"
#include "base/scope_guard.h"
#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::monitoring {
namespace {

// An error line is reported to the monitoring, and that report may hit the same problem. The nested line is therefore
// only a warning, which ends the recursion.
void LogUnsupported(const Json& value, const std::string& failure) {
  static thread_local bool isReporting = false;
  const LogLevel level = isReporting ? LogLevel::Warn : LogLevel::Error;
  const bool before = std::exchange(isReporting, true);
  const ScopeGuard guard([&] { isReporting = before; });
  Log::LogWithLevel(level, nullptr,
                    "Unsupported type - value must be either string or double. Coercion from [{0}] to [{1}] failed: "
                    "{2}",
                    AttributeText(value), "double", failure);
}

double ToNumber(const Json& value) {
  try {
    return value.As<double>();
  } catch (const JsonException& failure) {
    LogUnsupported(value, failure.Message());
    return 0;
  }
}

}  // namespace

JavaValue DictionaryToHashMap(const std::optional<JsonObject>& attributes) {
  if (!attributes) return nullptr;
  const JavaObject map = Platform::Get<IJavaBridge>().New("java.util.HashMap");
  for (const auto& [name, value] : *attributes) {
    // "put" returns the previous value, so the call needs a result type.
    map.Call<JavaObject>("put", name, value.IsText() ? JavaValue(value.As<std::string>()) : JavaValue(ToNumber(value)));
  }
  return map;
}

std::string AttributeText(const Json& value) {
  if (value.GetKind() == Json::Kind::Bool) return value.As<bool>() ? "True" : "False";
  return value.IsText() ? value.As<std::string>() : value.ToString();
}

}  // namespace qs::monitoring
