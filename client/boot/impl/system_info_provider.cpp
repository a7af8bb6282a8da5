#include "client/boot/impl/system_info_provider.h"

#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::app {

SystemInfoProvider::SystemInfoProvider() {
  try {
    AndroidApiVersion = Platform::Get<IJavaBridge>().Class("android.os.Build$VERSION").Field<int>("SDK_INT");
  } catch (const Exception&) {
    // The client can start without the API version.
  }
}

}  // namespace qs::app
