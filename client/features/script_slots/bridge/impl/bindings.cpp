/*
 * Ties IPellacorPlatform to PellacorPlatform, whose constructor sets up a rendering layer, hence
 * the transient binding.
 */
#include "client/features/script_slots/bridge/bindings.h"

#include "client/core/wiring/installer.h"
#include "client/features/script_slots/bridge/impl/pellacor_platform.h"

namespace qs::script_slots {

void BindPellacorBridge(Container& container) { BindTransient<IPellacorPlatform, PellacorPlatform>(container); }

}  // namespace qs::script_slots
