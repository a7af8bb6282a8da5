/*
 * Shows progress as a run of lit segments that starts at the first one. Each change switches all
 * segments off and empties the list of active ones, then builds both again, so nothing of the
 * previous state remains.
 */
#include "client/gui/widgets/segment_progress_bar.h"

#include <algorithm>

template class qs::KnownComponent<qs::widgets::SegmentProgressBar>;

namespace qs::widgets {

void SegmentProgressBar::SetProgress(float progress) {
  _progress = Clamp01(progress);
  SwitchOff();
  ActiveProgressSegments.clear();
  if (!(_progress > 0)) return;

  const int count = static_cast<int>(ProgressBarSegments.size());
  // With 4 segments, 0.5 gives index 2, so three light up; 1 would give 4 and is held to 3.
  // Without segments it is -1 and the loop does not run.
  const int last = std::min(static_cast<int>(_progress * count), count - 1);
  for (int i = 0; i <= last; ++i) {
    Image& image = *ProgressBarSegments[i].SegmentImage;
    if (OverrideBarColor) image.SetColor(ProgressBarSegments[last].ProgressBarColor);
    image.Owner().SetActive(true);
    ActiveProgressSegments.emplace_back(&image.Owner());
  }
}

void SegmentProgressBar::SwitchOff() {
  for (const auto& each : ProgressBarSegments) each->SegmentImage->Owner().SetActive(false);
}

}  // namespace qs::widgets
