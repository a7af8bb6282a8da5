#include "client/gui/widgets/progress_bar.h"

#include <algorithm>

#include "engine/scene/game_object.h"

namespace qs::widgets {

void ProgressBar::SetProgress(float progress) {
  _progress = std::clamp(progress, 0.0f, 1.0f);
  Bar->Owner().SetActive(_progress > 0);
  // With the default anchors, a progress of 0.25 gives {0.25, 1}.
  Bar->SetAnchorMax(*FromAnchorMax + (*ToAnchorMax - *FromAnchorMax) * _progress);
}

namespace {
const bool kProgressBarStandsIn = (ComponentType::UseStandIn<BaseProgressBar, ProgressBar>(), true);
}  // namespace

}  // namespace qs::widgets
