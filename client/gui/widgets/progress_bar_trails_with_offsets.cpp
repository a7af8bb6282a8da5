/*
 * Draws progress as trails: full ones reach from the start of the path, while offset ones also get
 * a tail behind their head.
 */
#include "client/gui/widgets/progress_bar_trails_with_offsets.h"

#include "engine/assets/skeleton_rule.h"

template class qs::KnownComponent<qs::widgets::ProgressBarTrailsWithOffsets>;

namespace qs::widgets {

const bool kHasLengths = FinishSkeleton<ProgressBarTrailsWithOffsets>(
    [](ProgressBarTrailsWithOffsets& bar) { bar.Offsets.Edit().resize(bar.OffsetTrails.size()); });

void ProgressBarTrailsWithOffsets::SetProgress(float progress) {
  _progress = Clamp01(progress);
  for (const auto& trail : FullTrails) trail->OriginTime = _progress;
  for (std::size_t i = 0; i < OffsetTrails.size(); ++i) {
    OffsetTrails[i]->OriginTime = _progress;
    // Offset 0.2 puts the tail at 0.3 for progress 0.5, and at 0 for progress 0.1. A missing
    // offset makes at() throw.
    OffsetTrails[i]->TailTime = Clamp01(_progress - Offsets->at(i));
  }
}

}  // namespace qs::widgets
