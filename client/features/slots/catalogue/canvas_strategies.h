#pragma once

#include <memory>
#include <utility>

#include "client/features/slots/player/canvas_strategy.h"

namespace qs::slots {

// Fits the largest canvas of one aspect ratio into the screen, as the screen is at the time of each call.
class FixedSlotCanvasStrategy final : public ISlotCanvasStrategy {
 public:
  // The offsets and the padding are pixels; the bottom offset is added to the safe area's inset. An alignment goes from
  // 0 (left or top) to 1. The visible area is in fractions of the canvas.
  FixedSlotCanvasStrategy(float aspectRatio, float topOffset, float bottomOffset, float horizontalPadding,
                          float horizontalAlign, float verticalAlign, Rectangle normalisedVisibleArea)
      : _aspectRatio(aspectRatio),
        _topOffset(topOffset),
        _bottomOffset(bottomOffset),
        _horizontalPadding(horizontalPadding),
        _horizontalAlign(horizontalAlign),
        _verticalAlign(verticalAlign),
        _normalisedVisibleArea(normalisedVisibleArea) {}

  GameCanvas GetCanvas() const override;

 private:
  static constexpr float VisibleRectCalibrationOffsetForSafeArea = 10;

  const float _aspectRatio;
  const float _topOffset;
  const float _bottomOffset;
  const float _horizontalPadding;
  const float _horizontalAlign;
  const float _verticalAlign;
  const Rectangle _normalisedVisibleArea;
};

class DeviceCanvasStrategy final : public ISlotDeviceCanvasStrategy {
 public:
  DeviceCanvasStrategy(std::shared_ptr<const ISlotCanvasStrategy> landscapeStrategy,
                       std::shared_ptr<const ISlotCanvasStrategy> portraitStrategy)
      : _landscapeStrategy(std::move(landscapeStrategy)), _portraitStrategy(std::move(portraitStrategy)) {}

  GameCanvas GetCanvas(bool isLandscape, bool /*decoupledBottomBar*/) const override {
    return (isLandscape ? _landscapeStrategy : _portraitStrategy)->GetCanvas();
  }

 private:
  const std::shared_ptr<const ISlotCanvasStrategy> _landscapeStrategy;
  const std::shared_ptr<const ISlotCanvasStrategy> _portraitStrategy;
};

}  // namespace qs::slots
