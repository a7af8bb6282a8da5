/*
 * Scrolls by changing the content's anchored position, with edges measured in the view's local
 * space. Pointer handlers move the content at once, while OnLateUpdate follows the bars, applies
 * inertia or measures the drag's speed, reports changes and updates the bars. OffsetAfter supplies
 * the edge correction to drags, wheel and glide alike. The state in _seen is that of the last
 * noted change and serves both to detect changes and to measure speed.
 */
#include "engine/ui/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/engine.h"
#include "engine/graphics/camera.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_motion.h"

namespace qs {

template class KnownComponent<ScrollView>;

namespace {

constexpr float kEdgeTolerance = 0.001f;
constexpr float kLeastMove = 0.01f;
// Slower movement is set to a full stop, as decay alone would only approach zero.
constexpr float kLeastSpeed = 1;

float& Along(Vector2& vector, Axis axis) { return axis == Axis::Horizontal ? vector.X : vector.Y; }
float Along(const Vector2& vector, Axis axis) { return axis == Axis::Horizontal ? vector.X : vector.Y; }

bool IsSame(Vector2 a, Vector2 b) {
  const Vector2 between = a - b;
  // This compares squared lengths, so points closer than 0.00001 count as the same.
  return between.X * between.X + between.Y * between.Y < 1e-10f;
}

bool IsLonger(float content, float view) {
  // The margin grows with the sizes, 0.001 at 1000, so that rounding does not make equal sizes
  // look scrollable or leave a tiny divisor for NormalizedPosition.
  return content > view && content - view >= 1e-6f * std::max(std::abs(content), std::abs(view));
}

}  // namespace

void ScrollView::EnsureLayout() const {
  if (_isLaidOut || !IsLive()) return;
  // Set before the update, so that a call arriving here during it returns at once.
  _isLaidOut = true;
  ForceUpdateCanvases();
}

ScrollView::Bounds ScrollView::ViewBounds() const {
  const Rectangle area = View().LocalRectangle();
  return {area.Min(), {area.XMax(), area.YMax()}};
}

// Content that is smaller than the view counts as if it filled it, placed by its pivot.
ScrollView::Bounds ScrollView::ContentBounds() const {
  if (!Content) return {};
  // Starts inside out, so the first corner sets both ends. Using all corners gives an upright box
  // even for rotated content.
  Bounds bounds{{INFINITY, INFINITY}, {-INFINITY, -INFINITY}};
  for (const Vector3& corner : Content->WorldCorners()) {
    const Vector3 point = View().ToLocal(corner);
    bounds.Min = {std::min(bounds.Min.X, point.X), std::min(bounds.Min.Y, point.Y)};
    bounds.Max = {std::max(bounds.Max.X, point.X), std::max(bounds.Max.Y, point.Y)};
  }
  const Vector2 view = ViewBounds().Size();
  for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
    const float free = Along(view, axis) - Along(bounds.Size(), axis);
    if (free <= 0) continue;
    const float pivot = Along(Content->Pivot(), axis);
    // With a view of 100, content of 60 and a pivot of 0.5, the free 40 is split into 20 on each
    // side.
    Along(bounds.Min, axis) -= free * pivot;
    Along(bounds.Max, axis) += free * (1 - pivot);
  }
  return bounds;
}

Vector2 ScrollView::OffsetAfter(Vector2 delta) const {
  if (Movement == MovementType::Unrestricted) return {};
  const Bounds view = ViewBounds();
  const Bounds content = ContentBounds();
  // A negative low means a gap at the left or bottom, a positive high one at the right or top. If
  // the lower edges coincide, a move by 10 gives low -10, the way back.
  const Vector2 low = view.Min - content.Min - delta;
  const Vector2 high = view.Max - content.Max - delta;
  Vector2 offset;
  if (Horizontal) offset.X = low.X < -kEdgeTolerance ? low.X : high.X > kEdgeTolerance ? high.X : 0;
  if (Vertical) offset.Y = high.Y > kEdgeTolerance ? high.Y : low.Y < -kEdgeTolerance ? low.Y : 0;
  return offset;
}

void ScrollView::SetContentAnchoredPosition(Vector2 position) {
  const Vector2 now = Content->AnchoredPosition();
  if (!Horizontal) position.X = now.X;
  if (!Vertical) position.Y = now.Y;
  if (!IsSame(position, now)) Content->SetAnchoredPosition(position);
}

void ScrollView::ShiftContent(Vector2 by) {
  Content->SetAnchoredPosition(Content->AnchoredPosition() + by);
  // OnDrag counts from this start, so without the shift the next drag event would undo the move.
  _contentStart = _contentStart + by;
  _seen.Position = _seen.Position + by;  // or the next frame would take it for the speed of the drag
}

float ScrollView::NormalizedPosition(Axis axis) const {
  EnsureLayout();
  const Bounds view = ViewBounds();
  const Bounds content = ContentBounds();
  const float before = Along(view.Min, axis) - Along(content.Min, axis);
  const float viewSize = Along(view.Size(), axis);
  const float contentSize = Along(content.Size(), axis);
  // Content of 300 that starts 50 before a view of 100 gives 50 / 200 = 0.25. Content that fits
  // has no range to divide by, so the result is just 0 or 1.
  return IsLonger(contentSize, viewSize) ? before / (contentSize - viewSize) : before > 0 ? 1 : 0;
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
  SetNormalizedPosition(Axis::Horizontal, position.X);
  SetNormalizedPosition(Axis::Vertical, position.Y);
}

void ScrollView::SetNormalizedPosition(Axis axis, float position) {
  if (!Content) return;
  EnsureLayout();
  const Bounds view = ViewBounds();
  const Bounds content = ContentBounds();
  const float hidden = Along(content.Size(), axis) - Along(view.Size(), axis);
  // The content should start position * hidden before the view: 0.25 of a hidden 200 puts it 50
  // before.
  const float move = Along(view.Min, axis) - position * hidden - Along(content.Min, axis);
  if (std::abs(move) <= kLeastMove) return;
  Vector2 moved = Content->AnchoredPosition();
  Along(moved, axis) += move;
  Content->SetAnchoredPosition(moved);
  // Otherwise a glide would carry the content away from the position just set.
  Along(Velocity, axis) = 0;
}

void ScrollView::OnDisabled() {
  // A drag left on would keep OnLateUpdate from moving the content after the view is enabled
  // again.
  _isDragged = _isScrolled = false;
  StopMovement();
}

void ScrollView::OnInitializePotentialDrag(PointerEvent& event) {
  if (event.Button == PointerButton::Primary) StopMovement();
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
  if (event.Button != PointerButton::Primary || !IsScrollable()) return;
  _pointerStart = ScreenToLocal(event.PressCamera.Get(), event.Position, View()).value_or(Vector2());
  _contentStart = Content->AnchoredPosition();
  _isDragged = true;
}

void ScrollView::OnDrag(PointerEvent& event) {
  if (!_isDragged || event.Button != PointerButton::Primary || !IsScrollable()) return;
  const auto pointer = ScreenToLocal(event.PressCamera.Get(), event.Position, View());
  if (!pointer) return;
  // Counting from the start of the drag, not from the last event, keeps the resistance below from
  // being applied again to an already reduced position.
  Vector2 position = _contentStart + *pointer - _pointerStart;
  const Vector2 offset = OffsetAfter(position - Content->AnchoredPosition());
  position = position + offset;
  if (Movement == MovementType::Elastic) {
    const Vector2 view = ViewBounds().Size();
    // The offset has put the content at the edge, and this lets it out again by less than the
    // pull. An offset of -100 in a view of 100 leaves it about 35.5 past the edge.
    if (offset.X != 0) position.X -= RubberDelta(offset.X, view.X);
    if (offset.Y != 0) position.Y -= RubberDelta(offset.Y, view.Y);
  }
  SetContentAnchoredPosition(position);
}

void ScrollView::OnEndDrag(PointerEvent& event) {
  // Velocity is kept, so that Move can go on with it as inertia.
  if (event.Button == PointerButton::Primary) _isDragged = false;
}

// A view that scrolls on one axis only uses the larger of the wheel's two deltas.
void ScrollView::OnScroll(PointerEvent& event) {
  if (!IsScrollable()) return;
  EnsureLayout();
  Vector2 delta{event.ScrollDelta.X, -event.ScrollDelta.Y};
  if (Vertical && !Horizontal) delta = {0, std::abs(delta.X) > std::abs(delta.Y) ? delta.X : delta.Y};
  if (Horizontal && !Vertical) delta = {std::abs(delta.Y) > std::abs(delta.X) ? delta.Y : delta.X, 0};
  // Stays set until the end of OnLateUpdate, where it also slows the spring.
  if (event.ScrollDelta != Vector2()) _isScrolled = true;
  const Vector2 now = Content->AnchoredPosition();
  Vector2 position = now + delta * ScrollSensitivity;
  // Elastic content may pass the edge here, and Move brings it back.
  if (Movement == MovementType::Clamped) position = position + OffsetAfter(position - now);
  SetContentAnchoredPosition(position);
}

// The order matters. Bars are followed before ShowOnBar overwrites their values, and the speed is
// measured before NoteChange replaces the old position it is measured from.
void ScrollView::OnLateUpdate() {
  if (!Content) return;
  EnsureLayout();
  FollowBar(Axis::Horizontal);
  FollowBar(Axis::Vertical);
  const float seconds = Engine::Current().Time().UnscaledDelta;
  // MeasureVelocity divides by the time, so a frame without any is left out.
  if (seconds > 0) {
    if (!_isDragged) Move(seconds);
    if (_isDragged && Inertia) MeasureVelocity(seconds);
  }
  NoteChange();
  _isScrolled = false;
  ShowOnBar(Axis::Horizontal);
  ShowOnBar(Axis::Vertical);
}

// Applies inertia, or springs the content back to the edge.
void ScrollView::Move(float seconds) {
  const Vector2 offset = OffsetAfter({});
  if (IsSame(offset, {}) && IsSame(Velocity, {})) return;
  const Vector2 now = Content->AnchoredPosition();
  Vector2 position = now;
  for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
    float& speed = Along(Velocity, axis);
    float& place = Along(position, axis);
    if (Movement == MovementType::Elastic && Along(offset, axis) != 0) {
      // After a wheel step the spring takes three times as long, so it works less strongly against
      // the wheel.
      const float smoothTime = Elasticity * (_isScrolled ? 3.0f : 1.0f);
      place = SmoothDamp(place, place + Along(offset, axis), speed, smoothTime, seconds);
      if (std::abs(speed) < kLeastSpeed) speed = 0;
    } else if (Inertia) {
      // The power makes the decay independent of the frame rate: at 0.135, half a second leaves
      // about 0.37 of the speed and a full second 0.135.
      speed *= std::pow(*DecelerationRate, seconds);
      if (std::abs(speed) < kLeastSpeed) speed = 0;
      place += speed * seconds;
    } else {
      speed = 0;
    }
  }
  if (Movement == MovementType::Clamped) position = position + OffsetAfter(position - now);
  SetContentAnchoredPosition(position);
}

void ScrollView::MeasureVelocity(float seconds) {
  const Vector2 measured = (Content->AnchoredPosition() - _seen.Position) / seconds;
  // Blends in new speeds to smooth out uneven frames: at 1/60 of a second the weight is 1/6, and
  // from 0.1 seconds on the measured speed is taken whole.
  Velocity = Lerp(Velocity, measured, Clamp01(seconds * 10));
}

void ScrollView::NoteChange() {
  // The bounds are compared as well, so a resized view or content is reported even if the position
  // stays.
  const Seen now{Content->AnchoredPosition(), ContentBounds(), ViewBounds()};
  if (IsSame(now.Position, _seen.Position) && IsSame(now.Content.Min, _seen.Content.Min) &&
      IsSame(now.Content.Max, _seen.Content.Max) && IsSame(now.View.Min, _seen.View.Min) &&
      IsSame(now.View.Max, _seen.View.Max)) {
    return;
  }
  _seen = now;
  ValueChanged(NormalizedPosition());
  // A listener's move belongs to this change. Otherwise the next frame would take it for the speed of the drag.
  if (Content && !IsSame(Content->AnchoredPosition(), now.Position)) {
    _seen = {Content->AnchoredPosition(), ContentBounds(), ViewBounds()};
  }
}

const Ref<Scrollbar>& ScrollView::BarOf(Axis axis) const {
  return axis == Axis::Horizontal ? HorizontalScrollbar : VerticalScrollbar;
}

// If the bar's value differs from the one last set here, the bar was moved, so scroll to match it.
void ScrollView::FollowBar(Axis axis) {
  const auto& bar = BarOf(axis);
  const Bar& known = _bars[static_cast<std::size_t>(axis)];
  // A bar that was just attached is not followed until ShowOnBar has set it once, or its old value
  // would move the content.
  if (bar && known.Followed == bar.Get() && known.Value != bar->Value()) SetNormalizedPosition(axis, bar->Value());
}

void ScrollView::ShowOnBar(Axis axis) {
  const auto& bar = BarOf(axis);
  Bar& known = _bars[static_cast<std::size_t>(axis)];
  known.Followed = bar.Get();
  if (!bar) return;
  const float view = Along(ViewBounds().Size(), axis);
  const float content = Along(ContentBounds().Size(), axis);
  // A view of 100 over content of 400 gives a handle size of 0.25.
  bar->Size = content > 0 ? Clamp01(view / content) : 1;
  bar->SetValueSilently(NormalizedPosition(axis));
  // Read back from the bar, so that FollowBar later compares with what the bar really holds.
  known.Value = bar->Value();
  if (HidesScrollbars) bar->Owner().SetActive(IsLonger(content, view));
}

}  // namespace qs
