/*
 * Hands an action to a device kit's scheduler, wrapped so that it logs its start and end and then
 * reports completion through a shared flag.
 */
#include "client/core/utils/scheduling/orvkit_deferred_call.h"

#include "base/format.h"
#include "client/core/device/kit/scheduler.h"
#include "engine/log/engine_log.h"

namespace qs::utils {

OrvkitDeferredCall::OrvkitDeferredCall(kit::IScheduler& scheduler, TimeSpan time, Action action) {
  const int start = DateTime::UtcNow().Millisecond();
  WriteToEngineLog(LogKind::Log, Format("==>> Start executing action at: {0}", start));
  // Captures the flag rather than this object, which may be gone by then. If the action throws,
  // the flag stays false.
  const auto run = [action = std::move(action), isComplete = _isComplete, start] {
    action();
    *isComplete = true;
    const int end = DateTime::UtcNow().Millisecond();
    WriteToEngineLog(LogKind::Log, Format("==>> End executing action at: {0}, time taken: {1}", end, end - start));
  };
  scheduler.Execute(run, time);
}

std::shared_ptr<IDeferredCall> OrvKitDeferredCallFactory::Execute(TimeSpan timeout, Action action, bool, bool) {
  try {
    return std::make_shared<OrvkitDeferredCall>(*_scheduler, timeout, std::move(action));
  } catch (...) {
    return nullptr;
  }
}

}  // namespace qs::utils
