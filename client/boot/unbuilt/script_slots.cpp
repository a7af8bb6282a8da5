/*
 * Has no unbuilt names to list; it only binds a loader factory that fails each script game's load.
 */
#include "client/boot/unbuilt.h"
#include "client/boot/unbuilt/missing_provider.h"

namespace qs::app {
namespace {

void BindScriptSlotsStandIns(Container& container) {
  BindMissingProvider<slots::IPellacorLoaderFactory>(container, "script games");
}

const Unbuilt kScriptSlots({.StandIns = BindScriptSlotsStandIns});

}  // namespace
}  // namespace qs::app
