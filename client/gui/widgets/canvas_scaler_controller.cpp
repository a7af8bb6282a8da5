#include "client/gui/widgets/canvas_scaler_controller.h"

#include <algorithm>

#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::widgets {

void CanvasScalerController::OnCreated() {
  const auto [width, height] = Platform::Get<IScreen>().Size();
  _landscapeAspectRatio = std::max(width, height) / std::min(width, height);
  SetToLandscape();
}

void CanvasScalerController::SetToLandscape() {
  Scaler->MatchMode = ScreenMatchMode::MatchWidthOrHeight;
  Scaler->ReferenceResolution = *ReferenceResolution;
  Scaler->MatchWidthOrHeight = _landscapeAspectRatio > AspectRatioThreshold ? *MaxMatchHeight : *MaxMatchWidth;
}

void CanvasScalerController::SetToPortrait() {
  Scaler->MatchMode = ScreenMatchMode::Expand;
  Scaler->ReferenceResolution = {ReferenceResolution->Y, ReferenceResolution->X};
}

}  // namespace qs::widgets
