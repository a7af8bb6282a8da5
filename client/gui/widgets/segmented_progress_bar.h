#pragma once

#include "client/gui/effects/segmented_progress_bar_graphic.h"

namespace qs::widgets {

// A ring whose first segments are filled. A change shows only after its graphics are rebuilt, so mark them dirty.
class SegmentedProgressBar final : public Component {
 public:
  Ref<effects::SegmentedProgressBarGraphic> EmptyProgressSegments{"_emptyProgressSegments"};
  Ref<effects::SegmentedProgressBarGraphic> FilledProgressSegments{"_filledProgressSegments"};

  int CurrentSegment() const { return _currentSegment; }
  void SetCurrentSegment(int segment);
  int TotalSegmentCount() const { return _totalSegmentCount; }
  void SetTotalSegmentCount(int count);

 private:
  void UpdateGraphics();

  Setting<int> _currentSegment{"_currentSegment"};
  Setting<int> _totalSegmentCount{"_totalSegmentCount"};
};

}  // namespace qs::widgets
