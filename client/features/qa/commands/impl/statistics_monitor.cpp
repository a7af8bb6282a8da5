/*
 * Samples a frame on each update while the panel is shown, but rewrites the text at most every
 * half second.
 */
#include "client/features/qa/commands/statistics_monitor.h"

#include "base/format.h"
#include "client/core/utils/disk_utility.h"
#include "client/features/qa/profiling/profiling_tools.h"
#include "engine/engine.h"

template class qs::KnownComponent<qs::qa::StatisticsMonitor>;

namespace qs::qa {

void StatisticsMonitor::OnUpdate(float seconds) {
  constexpr float kRefreshSeconds = 0.5f;
  if (!IsShown()) return;
  _frames.Sample();
  _secondsToRefresh -= seconds;
  if (_secondsToRefresh > 0) return;
  // Set anew rather than added to: after a 2 second frame there is one refresh, not four.
  _secondsToRefresh = kRefreshSeconds;
  const auto memory = Engine::Current().Get<ProfilingTools>().Subject.Figures->Memory();
  Figures->SetText(
      Format("{0} FPS\n{1:N0} MB", _frames.CurrentFps(), utils::DiskUtility::BytesToMegaBytes(memory.TotalAllocated)));
}

}  // namespace qs::qa
