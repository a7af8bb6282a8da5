/*
 * Binds debug::IWistleModel to WistleModel in a composition step, which runs its constructor
 * during static initialization.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/qa/profiling/impl/wistle_model.h"

namespace qs::qa {
namespace {

const CompositionStep kStep("WistleModel", BindModel<debug::IWistleModel, WistleModel>);

}  // namespace
}  // namespace qs::qa
