/*
 * Sets up a canvas scaler for landscape or portrait. Landscape matches one screen dimension,
 * chosen by the screen's shape, while portrait expands a reference resolution with its sides
 * swapped.
 */
#include "client/gui/widgets/canvas_scaler_controller.h"

#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::widgets {

void CanvasScalerController::SetToLandscape() {
  const auto [width, height] = Platform::Get<IScreen>().Size();
  const bool isWide = width / height > AspectRatioThreshold;
  Scaler->MatchMode = ScreenMatchMode::MatchWidthOrHeight;
  Scaler->ReferenceResolution = *ReferenceResolution;
  Scaler->MatchWidthOrHeight = isWide ? *MaxMatchHeight : *MaxMatchWidth;
}

void CanvasScalerController::OnRectChanged() {
  // The match mode also tells the orientation: SetToPortrait leaves it at Expand, so a resize does
  // not turn portrait back into landscape.
  if (Scaler->MatchMode == ScreenMatchMode::MatchWidthOrHeight) SetToLandscape();
}

void CanvasScalerController::SetToPortrait() {
  Scaler->MatchMode = ScreenMatchMode::Expand;
  // The default 1920 x 1080 becomes 1080 x 1920.
  Scaler->ReferenceResolution = {ReferenceResolution->Y, ReferenceResolution->X};
}

}  // namespace qs::widgets
