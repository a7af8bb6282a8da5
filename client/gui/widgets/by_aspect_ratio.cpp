/*
 * Sets a position, size, scale, active state or anchors to suit the shape of the screen.
 * DeviceRatio supplies the screen's ratio, and the components compare it with their reference,
 * mostly through Choose. Some first round both ratios to whole per cent, which also lets them
 * single out particular shapes. For a screen without a size the ratio is 0, and the components
 * differ in what they do then.
 */
#include "client/gui/widgets/by_aspect_ratio.h"

#include <cmath>

#include "base/log/log.h"
#include "client/core/utils/screen/device_utils.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::widgets::AnchoredPositionByAspectRatio>;
template class qs::KnownComponent<qs::widgets::AspectRatioScaler>;
template class qs::KnownComponent<qs::widgets::SizeDeltaByAspectRatio>;
template class qs::KnownComponent<qs::widgets::PositionByAspectRatio>;
template class qs::KnownComponent<qs::widgets::ScaleByAspectRatio>;
template class qs::KnownComponent<qs::widgets::EnableByAspectRatio>;
template class qs::KnownComponent<qs::widgets::AnchorsByAspectRatio>;

namespace qs::widgets {
namespace {

constexpr int kFourByThree = 133;
constexpr int kUltraWide = 230;

// Logs a warning and returns 0 if the screen has no size.
float DeviceRatio(const Component& asking, std::string_view property = "scale") {
  const float ratio = utils::DeviceUtils::AspectRatio();
  if (ratio > 0) return ratio;
  Log::Warn(nullptr, "Unable to set {0} by aspect ratio on : {1}", property, asking.Name());
  return 0;
}

float RatioOf(Vector2 size) { return size.X / size.Y; }

// Rounding makes nearly equal shapes match: 1920 x 1080 (177.78) and 1366 x 768 (177.86) both give
// 178.
int InPerCent(float ratio) { return static_cast<int>(std::nearbyint(ratio * 100)); }

}  // namespace

void AnchoredPositionByAspectRatio::OnStart() {
  const int ratio = InPerCent(DeviceRatio(*this));
  // Without a screen size the object goes to the zero position, not to one of the configured ones.
  Rect().SetAnchoredPosition(ratio > 0 ? PositionAt(ratio) : Vector2());
}

const Vector2& AnchoredPositionByAspectRatio::PositionAt(int ratio) const {
  // The special shapes come before the general choice. A 2400 x 1000 screen gives 240 and takes
  // IfUltraWide; with that option off, it is compared with the reference and takes IfGreater by
  // default.
  if (CompensatesUltraWide && ratio >= kUltraWide) return IfUltraWide;
  // Matches only after rounding: 1024 x 768 is 133.33 per cent and becomes 133.
  if (CompensatesIPad && ratio == kFourByThree) return IfFourByThree;
  return Choose(ratio, InPerCent(RatioOf(ReferenceAspectRatio)));
}

void AspectRatioScaler::OnStart() {
  const int ratio = InPerCent(DeviceRatio(*this));
  // Without a screen size the template's own scale is kept.
  if (ratio == 0) return;
  const bool isFourByThree = CompensatesIPad && ratio == kFourByThree;
  const float scale = isFourByThree ? *IfFourByThree : Choose(ratio, InPerCent(RatioOf(ReferenceAspectRatio)));
  Rect().SetLocalScale({scale, scale, 1});
}

void SizeDeltaByAspectRatio::OnStart() {
  const float ratio = DeviceRatio(*this);
  // Compares unrounded ratios, so IfEqual needs an exact match. Against the default reference,
  // 1366 x 768 already counts as greater.
  Rect().SetSizeDelta(ratio > 0 ? Choose(ratio, RatioOf(ReferenceAspectRatio)) : Vector2());
}

void PositionByAspectRatio::OnStart() {
  // A ratio of 0 is not handled separately here: it is below a positive reference and selects
  // IfLess. The scale and enable components below do the same.
  Rect().SetLocalPosition(Choose(DeviceRatio(*this), AspectRatioWidth / AspectRatioHeight));
}

void ScaleByAspectRatio::OnStart() {
  const float scale = Choose(DeviceRatio(*this), AspectRatioWidth / AspectRatioHeight);
  Rect().SetLocalScale({scale, scale, 1});
}

void EnableByAspectRatio::OnStart() {
  Owner().SetActive(Choose(DeviceRatio(*this, "enable"), AspectRatioWidth / AspectRatioHeight));
}

void AnchorsByAspectRatio::Apply() {
  // Read afresh on each call, so that a resize can switch to another set of anchors.
  const float ratio = DeviceRatio(*this);
  const float reference = AspectRatioWidth / AspectRatioHeight + 0.01f;
  if (ratio > reference) return Rect().SetAnchors(MinAnchorsIfGreater, MaxAnchorsIfGreater);
  if (ratio < reference) return Rect().SetAnchors(MinAnchorsIfLess, MaxAnchorsIfLess);
  Rect().SetAnchors(MinAnchorsIfEqual, MaxAnchorsIfEqual);
}

}  // namespace qs::widgets
