/*
 * Advances the progress bar in equal, timed steps. Initialize has to run before loading is
 * simulated, because it creates the waits that the routine yields.
 */
#include "client/gui/views/base_loading_screen_view.h"

namespace qs::views {

void BaseLoadingScreenView::Initialize() {
  _simulatedDelay = Wait::ForSeconds(SimulatedLoadingStepDelay);
  _finalSimulatedDelay = Wait::ForSeconds(FinalSimulatedLoadingDelay);
}

Routine BaseLoadingScreenView::SimulateLoading() {
  const int stepCount = SimulatedLoadingStepCount;
  // From a progress of 0.5 with 2 steps, delta is 0.25, so the bar goes to 0.75 and then to 1.
  const float delta = ProgressBar->Progress() / static_cast<float>(stepCount);
  for (int step = 0; step < stepCount; ++step) {
    co_yield _simulatedDelay;
    ProgressBar->SetProgress(ProgressBar->Progress() + delta);
  }
  co_yield _finalSimulatedDelay;
  OnSimulatedLoadingEnded();
}

}  // namespace qs::views
