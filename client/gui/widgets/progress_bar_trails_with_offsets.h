#pragma once

#include <vector>

#include "client/gui/effects/path_trail_generator.h"
#include "client/gui/widgets/base_progress_bar.h"

namespace qs::widgets {

// Trails that grow along their paths. Offset trails have a limited length, so their tails follow the progress.
class ProgressBarTrailsWithOffsets final : public BaseProgressBar {
 public:
  RefList<effects::PathTrailGenerator> FullTrails{"_trailsFull"};
  RefList<effects::PathTrailGenerator> OffsetTrails{"_trailsOffseted"};
  Setting<std::vector<float>> Offsets{"_offsets"};  // the length of each offset trail
  Setting<float> FromMin{"_fromMin", 0};            // these two are unused, but templates set them
  Setting<float> FromMax{"_fromMax", 1};

  float Progress() const override { return _progress; }
  void SetProgress(float progress) override;

 private:
  float _progress = 0;
};

}  // namespace qs::widgets
