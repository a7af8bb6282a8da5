/*
 * Fits rects to the screen or to another rect. Three components act once, on creation, guided by
 * the aspect ratio or the bottom inset of the screen. The fourth copies the placement of a
 * reference rect when asked to, and does nothing without one.
 */
#include "client/gui/effects/components/layout_helpers.h"

#include "client/core/utils/screen/device_utils.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/ui/canvas.h"

template class qs::KnownComponent<qs::effects::AspectRatioTransformController>;
template class qs::KnownComponent<qs::effects::CopyRectProperties>;
template class qs::KnownComponent<qs::effects::IPhoneXLayoutElementController>;
template class qs::KnownComponent<qs::effects::HoldAndSpinWidgetPivotAdjuster>;

namespace qs::effects {

void AspectRatioTransformController::OnCreated() {
  constexpr float kSixteenToNine = 1.7777778f;
  // A ratio of 1.33 (4:3) moves the rect, while 16:9 and wider screens keep the position it
  // already has.
  if (utils::DeviceUtils::AspectRatio() < kSixteenToNine) Rect().SetAnchoredPosition(Position);
}

void CopyRectProperties::CopyProperties() {
  const RectTransform* reference = ReferenceRectTransform.Get();
  if (!reference) return;
  Rect().SetAnchors(reference->AnchorMin(), reference->AnchorMax());
  Rect().SetAnchoredPosition(reference->AnchoredPosition());
  Rect().SetSizeDelta(reference->SizeDelta());
}

void IPhoneXLayoutElementController::OnCreated() {
  if (!LayoutElement) return;
  // The inset is a fraction of the screen, but a layout counts in canvas units.
  const float pixels = utils::DeviceUtils::ScreenOffsets().BottomOffset * Platform::Get<IScreen>().Size().Y;
  const auto* canvas = LayoutElement->Owner().GetInParents<Canvas>();
  // An inset of 0.05 on a screen 2000 pixels high is 100 pixels, which a scale factor of 2 turns
  // into 50 units. Without a canvas the pixels are used as they are.
  LayoutElement->PreferredHeight = canvas ? pixels / canvas->ScaleFactor() : pixels;
}

void HoldAndSpinWidgetPivotAdjuster::OnCreated() {
  if (utils::DeviceUtils::ScreenOffsets().BottomOffset > 0) Rect().SetPivot(Pivot);
}

}  // namespace qs::effects
