/*
 * Joins the parts of the script slots feature, from the bridge to the loading, into one
 * composition step.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/script_slots/bridge/bindings.h"
#include "client/features/script_slots/connection/bindings.h"
#include "client/features/script_slots/impl/pellacor_cleanup_policy.h"
#include "client/features/script_slots/loading/bindings.h"
#include "client/features/script_slots/player/bindings.h"

namespace qs::script_slots {
namespace {

void BindScriptSlots(Container& container) {
  BindSingle<slots::ISlotCleanupPolicy, PellacorCleanupPolicy>(container);
  BindPellacorBridge(container);
  BindPellacorConnection(container);
  BindPellacorPlayer(container);
  BindPellacorLoading(container);
}

// Created during static initialisation. Nothing calls BindScriptSlots by name, so this object is
// what makes the bindings known to the composition.
const CompositionStep kStep("ScriptSlotsInstaller", BindScriptSlots);

}  // namespace
}  // namespace qs::script_slots
