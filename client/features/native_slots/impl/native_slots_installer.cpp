/*
 * Registers a composition step named NativeSlotsInstaller, which binds the bridge, the rounds and
 * the loading of native slots into the same container.
 */
#include "client/core/wiring/composition.h"
#include "client/features/native_slots/bridge/bindings.h"
#include "client/features/native_slots/loading/bindings.h"
#include "client/features/native_slots/rounds/bindings.h"

namespace qs::native_slots {
namespace {

void BindNativeSlots(Container& container) {
  BindTolvarBridge(container);
  BindTolvarRounds(container);
  BindTolvarLoading(container);
}

const CompositionStep kStep("NativeSlotsInstaller", BindNativeSlots);

}  // namespace
}  // namespace qs::native_slots
