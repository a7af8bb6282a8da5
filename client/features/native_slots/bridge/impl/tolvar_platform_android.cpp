#include "client/features/native_slots/bridge/impl/tolvar_platform_android.h"

namespace qs::native_slots {

std::optional<std::string> TolvarPlatformAndroid::EngineHandleCall(const std::string& name,
                                                                   const std::string& parameters) {
  // The library owns the reply, which is valid until the next call.
  const char* reply = _handleCall(name.c_str(), parameters.c_str());
  if (!reply) return std::nullopt;
  return reply;
}

}  // namespace qs::native_slots
