/*
 * Ties the loader factory's interface to its implementation, so that other features need only the
 * interface.
 */
#include "client/features/script_slots/loading/bindings.h"

#include "client/core/wiring/installer.h"
#include "client/features/script_slots/loading/impl/pellacor_loader.h"

namespace qs::script_slots {

void BindPellacorLoading(Container& container) {
  BindSingle<slots::IPellacorLoaderFactory, PellacorLoaderFactory>(container);
}

}  // namespace qs::script_slots
