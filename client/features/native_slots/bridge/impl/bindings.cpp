/*
 * Tells the container which class stands behind each of three bridge interfaces. Callers name only
 * the interface, so an implementation can be exchanged here without touching them.
 */
#include "client/features/native_slots/bridge/bindings.h"

#include "client/core/wiring/installer.h"
#include "client/features/native_slots/bridge/impl/tolvar_events.h"
#include "client/features/native_slots/bridge/impl/tolvar_platform_android.h"
#include "client/features/native_slots/bridge/ui/tolvar_view_factory.h"

namespace qs::native_slots {

void BindTolvarBridge(Container& container) {
  BindSingle<ITolvarPlatformFactory, TolvarAndroidPlatformFactory>(container);
  BindSingle<ITolvarViewFactory, TolvarViewFactory>(container);
  BindSingle<slots::tolvar::ITolvarEvents, TolvarEventSender>(container);
}

}  // namespace qs::native_slots
