/*
 * Divides the segments between two graphics that meet at the current segment. Both setters store
 * their value and then write the ranges to both graphics again.
 */
#include "client/gui/widgets/segmented_progress_bar.h"

template class qs::KnownComponent<qs::widgets::SegmentedProgressBar>;

namespace qs::widgets {

void SegmentedProgressBar::SetCurrentSegment(int segment) {
  _currentSegment = segment;
  UpdateGraphics();
}

void SegmentedProgressBar::SetTotalSegmentCount(int count) {
  _totalSegmentCount = count;
  UpdateGraphics();
}

void SegmentedProgressBar::UpdateGraphics() {
  const auto show = [this](effects::SegmentedProgressBarGraphic& graphic, int start, int end) {
    graphic.TotalSegmentCount = TotalSegmentCount();
    graphic.StartSegment = start;
    graphic.EndSegment = end;
  };
  // With segment 2 of 5, the empty graphic gets 2 to 5 and the filled one 0 to 2.
  show(*EmptyProgressSegments, CurrentSegment(), TotalSegmentCount());
  show(*FilledProgressSegments, 0, CurrentSegment());
}

}  // namespace qs::widgets
