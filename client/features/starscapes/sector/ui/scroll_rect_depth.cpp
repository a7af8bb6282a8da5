/*
 * Shifts a rect or a texture while a list scrolls, which gives an impression of depth. Both
 * components subscribe to the scroll rect in OnStart, and work out each shift anew from a fixed
 * start position, so rounding errors don't add up. The shift is the scaled distance to the list's
 * end, which is zero at position (1, 1).
 */
#include "client/features/starscapes/sector/scroll_rect_depth.h"

template class qs::KnownComponent<qs::starscapes::ScrollRectDepth>;
template class qs::KnownComponent<qs::starscapes::ScrollRectDepthMaterialOffset>;

namespace qs::starscapes {
namespace {

// How far the list is from its end, with a stronger effect when it scrolls vertically.
Vector2 DistanceToEnd(const RectTransform& content, Vector2 position) {
  constexpr float kVerticalScrollMultiplier = 1.3f;
  // A content of 1000 by 2000 at position (1, 0.5) gives (0, 1300).
  return content.Size() * Vector2{1 - position.X, (1 - position.Y) * kVerticalScrollMultiplier};
}

}  // namespace

void ScrollRectDepth::OnStart() {
  if (!_scrollRect) return;
  _content = _scrollRect->Content;
  // Stored before the first scroll event moves this rect, because OnValueUpdated subtracts from
  // it.
  _startPosition = Rect().AnchoredPosition();
  _scrollRect->ValueChanged += {this, &ScrollRectDepth::OnValueUpdated};
}

void ScrollRectDepth::OnValueUpdated(Vector2 position) {
  constexpr float kUIFactor = 0.01f;
  if (!_content) return;
  Rect().SetAnchoredPosition(_startPosition - DistanceToEnd(*_content, position) * (*_parallaxAmount * kUIFactor));
}

void ScrollRectDepthMaterialOffset::OnStart() {
  if (!_scrollRect) return;
  _content = _scrollRect->Content;
  _scrollRect->ValueChanged += {this, &ScrollRectDepthMaterialOffset::OnValueUpdated};
}

void ScrollRectDepthMaterialOffset::OnValueUpdated(Vector2 position) {
  constexpr float kUIFactor = 0.0001f;
  if (!_content) return;
  const Vector2 corner = (*_startPosition - DistanceToEnd(*_content, position) * *_parallaxAmount) * kUIFactor;
  // Only the corner moves. The copy keeps the width and height, so the texture's scale doesn't
  // change.
  Rectangle shown = _rawImage->UvRect;
  shown.X = corner.X;
  shown.Y = corner.Y;
  _rawImage->UvRect = shown;
}

}  // namespace qs::starscapes
