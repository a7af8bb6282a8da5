#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/script_slots/connection/bindings.h"
#include "client/features/script_slots/impl/pellacor_cleanup_policy.h"

namespace qs::script_slots {
namespace {

void BindScriptSlots(Container& container) {
  BindSingle<slots::ISlotCleanupPolicy, PellacorCleanupPolicy>(container);
  BindPellacorConnection(container);
}

const CompositionStep kStep("ScriptSlotsInstaller", BindScriptSlots);

}  // namespace
}  // namespace qs::script_slots
