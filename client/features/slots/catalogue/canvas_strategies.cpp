/*
 * Takes the offsets, the padding and the bottom inset off the current screen, fits the aspect
 * ratio into what is left, and shares out the spare space by the alignments. The visible area is
 * then cut from the resulting canvas.
 */
#include "client/features/slots/catalogue/canvas_strategies.h"

#include <cmath>

#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::slots {

GameCanvas FixedSlotCanvasStrategy::GetCanvas() const {
  const IScreen& screen = Platform::Get<IScreen>();
  const float bottomInset = screen.SafeArea().Y;
  const float freeWidth = screen.Size().X - 2 * _horizontalPadding;
  const float freeHeight = screen.Size().Y - _topOffset - (_bottomOffset + bottomInset);

  // True if the width is the limit: 1920 by 1200 has a ratio of 1.6, below 16:9, so the canvas is
  // 1920 by 1080.
  const bool fillsWidth = freeWidth / freeHeight <= _aspectRatio;
  // Rounding up can make the canvas up to a pixel larger than the free area.
  const float width = std::ceil(fillsWidth ? freeWidth : _aspectRatio * freeHeight);
  const float height = std::ceil(fillsWidth ? freeWidth / _aspectRatio : freeHeight);
  const float x = _horizontalPadding + _horizontalAlign * (freeWidth - width);
  const float y = _topOffset + _verticalAlign * (freeHeight - height);

  const Rectangle& visible = _normalisedVisibleArea;
  // Moves only the visible area up, and only if there is a bottom inset; its size stays the same.
  const float calibration = bottomInset > 0 ? VisibleRectCalibrationOffsetForSafeArea : 0;
  return {.InternalRenderingRect = {x, y, width, height},
          .VisibleRenderingRect = {x + visible.X * width, y + visible.Y * height - calibration, width * visible.Width,
                                   height * visible.Height}};
}

}  // namespace qs::slots
