/*
 * Traces the rectangle's outline as a closed line and gives it to the renderer beside it.
 * GeneratePolyline takes the points from PopulatePoints, drops those that nearly coincide with the
 * one before, and sets the material last. It runs on enabling, on request and when the rectangle
 * of a live component changes.
 */
#include "client/gui/effects/graphics/zarnel_frame.h"

#include <algorithm>

#include "client/gui/effects/graphics/impl/angles.h"

template class qs::KnownComponent<qs::effects::ZarnelFrame>;

namespace qs::effects {

void ZarnelFrame::OnRectChanged() {
  if (IsLive()) GeneratePolyline();
}

void ZarnelFrame::GeneratePolyline() {
  constexpr float kShortestSegment = 1;
  const std::vector<Vector2> outline = PopulatePoints();
  std::vector<std::shared_ptr<Point>> points;
  // The line is closed, so the first point is compared with the last. Every corner adds at least
  // one point, so back() is valid.
  Vector2 previous = outline.back();
  for (const Vector2& each : outline) {
    if ((each - previous).Length() > kShortestSegment)
      points.push_back(std::make_shared<Point>(each, *BorderThickness));
    previous = each;
  }
  _renderer->SetLines({Polyline(std::move(points), {.IsClosed = true})});
  ApplyMaterialProperties();
}

std::vector<Vector2> ZarnelFrame::PopulatePoints() const {
  struct Corner {
    Vector2 Side;  // the direction from the centre
    float StartAngle;
    float Size;
  };
  const Corner corners[] = {{{1, 1}, 90, TopRightRadius},
                            {{1, -1}, 0, BottomRightRadius},
                            {{-1, -1}, 270, RadiusBottomLeft},
                            {{-1, 1}, 180, TopLeftRadius}};
  const Rectangle area = Rect().LocalRectangle();
  const int steps = std::max(*BevelDetailLevel, 0) + 1;

  std::vector<Vector2> outline;
  for (const Corner& each : corners) {
    const Vector2 tip = area.Center() + area.Size() * each.Side / 2;
    // The limit keeps two arcs on one side from overlapping: in an area of 100 by 40, a size of 60
    // gives a radius of 20.
    const float radius = std::min({BevelIndividually ? each.Size : *BevelRadius, area.Width, area.Height}) / 2;
    if (radius <= 0) {
      outline.push_back(tip);
      continue;
    }
    // A detail level of 2 makes 3 steps and 4 points, at 90, 60, 30 and 0 degrees for the first
    // corner.
    for (int i = 0; i <= steps; ++i) {
      const float angle = each.StartAngle - 90 / static_cast<float>(steps) * static_cast<float>(i);
      outline.push_back(tip + (angles::Direction(angle) - each.Side) * radius);
    }
  }
  return outline;
}

void ZarnelFrame::ApplyMaterialProperties() {
  if (!_frameMaterial && FrameMaterial) _frameMaterial = FrameMaterial->Copy();
  if (!_frameMaterial) return;
  _frameMaterial->Set("_CoreColor", *CoreColor);
  _frameMaterial->Set("_GlowColor", *GlowColor);
  _frameMaterial->Set("_Transparency", *FrameTransparency);
  _canvasRenderer->SetMaterial(_frameMaterial);
}

}  // namespace qs::effects
