#pragma once

#include <cstdint>

#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_progress_bar.h"

namespace qs::views {

class IBaseLoadingScreenView : public virtual IRootView {
 public:
  Event<> OnSimulatedLoadingEnded;

  virtual void UpdateProgressBar(float progress) = 0;
  // Advances the bar to twice its current progress, then raises OnSimulatedLoadingEnded.
  virtual void StartFakeLoading() = 0;
};

// The base of screens shown while a feature loads. The presenter shows the real progress on the first half of the bar,
// and continues once simulated progress has filled the second half.
class BaseLoadingScreenView : public RootView, public virtual IBaseLoadingScreenView {
 public:
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar"};
  Setting<std::int32_t> SimulatedLoadingStepCount{"_simulatedLoadingStepCount", 2};
  Setting<float> SimulatedLoadingStepDelay{"_simulatedLoadingStepDelay", 0.5f};    // before each step
  Setting<float> FinalSimulatedLoadingDelay{"_finalSimulatedLoadingDelay", 0.1f};  // after the last one

  void Initialize() override;
  void UpdateProgressBar(float progress) override { ProgressBar->SetProgress(progress); }
  void StartFakeLoading() override { StartRoutine(SimulateLoading()); }

 private:
  Routine SimulateLoading();

  Wait _simulatedDelay;
  Wait _finalSimulatedDelay;
};

}  // namespace qs::views
