#pragma once

#include "client/features/qa/profiling/frame_statistics.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::qa {

// Shows the frame rate and the memory in a corner of the screen. Development builds ship it in a template, which exists
// from the start of the program; a command of the console shows and hides it.
class StatisticsMonitor final : public Component {
 public:
  Ref<GameObject> Panel{"_panel"};
  Ref<Text> Figures{"_figures"};

  bool IsShown() const { return Panel->IsActive(); }
  void Show(bool isShown) { Panel->SetActive(isShown); }

  void OnUpdate(float seconds) override;

 private:
  FrameStatistics _frames;
  float _secondsToRefresh = 0;
};

}  // namespace qs::qa
