#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/script_slots/impl/pellacor_cleanup_policy.h"

namespace qs::script_slots {
namespace {

const CompositionStep kStep("ScriptSlotsInstaller", BindSingle<slots::ISlotCleanupPolicy, PellacorCleanupPolicy>);

}  // namespace
}  // namespace qs::script_slots
