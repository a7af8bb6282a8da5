/*
 * Moves a target along straight lines through the children of a container, and separately turns
 * children's offsets into anchors. The path is a cached list of local positions, each timed by its
 * share of the total length, so that equal steps of time cover equal distances. Interpolate reads
 * this list only, so a change of the children shows after the list is rebuilt.
 */
#include "client/gui/effects/graphics/follow_path.h"

template class qs::KnownComponent<qs::effects::FollowPath>;
template class qs::KnownComponent<qs::effects::DistributeControlPointAnchors>;

namespace qs::effects {

// A trail may ask for positions before this component's first update.
void FollowPath::OnCreated() {
  if (ControlPointsContainer) UpdateControlPointsList();
}

void FollowPath::OnUpdate(float) {
  const Rectangle area = ControlPointsContainer->LocalRectangle();
  // The rebuild depends on the container's rectangle alone; moving a child within it goes
  // unnoticed until the rectangle changes or Reset is called.
  if (_cachedRect != area) {
    _cachedRect = area;
    UpdateControlPointsList();
  }
  PlaceTarget(Time);
}

void FollowPath::Reset() {
  UpdateControlPointsList();
  PlaceTarget(0);
}

void FollowPath::PlaceTarget(float time) {
  if (TargetRectTransform) TargetRectTransform->SetLocalPosition(Interpolate(time));
}

void FollowPath::UpdateControlPointsList() {
  const auto& corners = ControlPointsContainer->Owner().Children();
  // A container without children leaves the previous path in place.
  if (corners.empty()) return;
  _controlPoints.clear();
  for (const auto& each : corners) _controlPoints.push_back({each->Rect().LocalPosition()});
  UpdateControlPointsTime();
}

void FollowPath::UpdateControlPointsTime() {
  const float length = GetCombinedLength();
  // If all points coincide, the times keep their initial values, since dividing by the length
  // would not give numbers.
  if (length == 0) return;
  float distance = 0;
  for (std::size_t i = 1; i < _controlPoints.size(); ++i) {
    distance += (_controlPoints[i].Position - _controlPoints[i - 1].Position).Length();
    // For lines of 30 and 10, the second point gets 0.75 and the third 1.
    _controlPoints[i].Time = distance / length;
  }
}

float FollowPath::GetCombinedLength() const {
  float length = 0;
  for (std::size_t i = 1; i < _controlPoints.size(); ++i) {
    length += (_controlPoints[i].Position - _controlPoints[i - 1].Position).Length();
  }
  return length;
}

Vector3 FollowPath::Interpolate(float time) const {
  if (_controlPoints.empty()) return Rect().Position();
  if (_controlPoints.size() == 1) return _controlPoints[0].Position;
  // Searches backwards for the last segment that has started by `time`, and falls back to the
  // first. With times 0, 0.75 and 1, a time of 0.9 picks the second segment, at 0.15 / 0.25 = 0.6.
  // Times outside the path are clamped to its ends.
  std::size_t segment = _controlPoints.size() - 2;
  while (segment > 0 && _controlPoints[segment].Time > time) --segment;
  const PathControlPoint &from = _controlPoints[segment], &to = _controlPoints[segment + 1];
  return Lerp(from.Position, to.Position,
              from.Time == to.Time ? 0 : Clamp01((time - from.Time) / (to.Time - from.Time)));
}

void DistributeControlPointAnchors::DistributeAnchorWeights() {
  const auto share = [](float offset, float size) { return size == 0 ? 0 : offset / size; };
  const Vector2 size = Rect().SizeDelta();
  for (const auto& child : Owner().Children()) {
    RectTransform& rect = child->Rect();
    // An offset of (50, 20) in a size of (200, 100) becomes the anchor (0.25, 0.2); an axis
    // without size gets 0.
    const Vector2 anchor{share(rect.AnchoredPosition().X, size.X), share(rect.AnchoredPosition().Y, size.Y)};
    rect.SetAnchors(anchor, anchor);
    // The anchor now carries the whole offset. Calling the method again would read these zeros and
    // move the anchors to (0, 0).
    rect.SetAnchoredPosition({});
  }
}

}  // namespace qs::effects
