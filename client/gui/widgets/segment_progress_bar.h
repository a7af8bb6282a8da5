#pragma once

#include <vector>

#include "client/gui/widgets/base_progress_bar.h"
#include "engine/scene/fields.h"
#include "engine/ui/image.h"

namespace qs::widgets {

struct BarSegment {
  Ref<Image> SegmentImage{"_segmentImage"};
  Setting<Color> ProgressBarColor{"_barColor"};
};

// A row of segments that light up one after the other. A partly reached segment is lit too.
class SegmentProgressBar final : public BaseProgressBar {
 public:
  std::vector<Handle<GameObject>> ActiveProgressSegments;
  RecordList<BarSegment> ProgressBarSegments{"_progressBarSegments"};
  Setting<bool> OverrideBarColor{"_overrideBarColor"};  // all take the colour of the last lit one

  float Progress() const override { return _progress; }
  void SetProgress(float progress) override;

 private:
  // The template shows all segments. A bar can be filled before it is first active, and then keeps its progress.
  void OnCreated() override {
    if (ActiveProgressSegments.empty()) SwitchOff();
  }
  void SwitchOff();

  Setting<float> _progress{"_progress", 0.3f};
};

}  // namespace qs::widgets
