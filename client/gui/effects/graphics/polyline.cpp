/*
 * Turns a list of points into a strip of quads. Neighbouring points first become segments whose
 * corners lie one unit off their ends, then adjoining segments get a common top corner, and last
 * the corners are moved out to the radius of their point, with the bottom mirrored from the top.
 * This order matters: the joint is computed from unit normals, and the radius step reads only the
 * direction of the top corner. The mesh is then written from the finished corners, with the caps
 * added before and after the body.
 */
#include "client/gui/effects/graphics/polyline.h"

#include "client/gui/effects/line_element.h"

namespace qs::effects {
namespace {

Vector3 TurnedRight(Vector3 direction) { return {direction.Y, -direction.X}; }

// Moves the top corners of a joint to where the two top edges cross. The crossing is computed from the normals, because
// intersecting two almost parallel lines directly gives a point far along them, which pinches the strip.
void MergeCorners(LineSegment& before, LineSegment& after) {
  // One plus the cosine of the turn. Dividing the sum of the normals by it gives the vector that
  // reaches one unit along both: normals (0, -1) and (1, 0) give (1, -1).
  const float alignment = 1 + Dot(before.Normal, after.Normal);
  // A straight joint, a full reversal and a segment without direction have no single crossing. A
  // reversal would also divide by zero.
  const bool neverCross = std::abs(Cross(before.Normal, after.Normal).Z) < 1e-12f || alignment < 1e-6f;
  const Vector3 mitre = neverCross ? before.Normal : (before.Normal + after.Normal) / alignment;
  before.TopRightCorner = after.TopLeftCorner = (before.EndPoint->Position + mitre).Flat();
}

// Keeps the direction of the mitre but not its length, so that a sharp turn has no spike.
void ApplyRadius(const Point& point, Vector3& top, Vector3& bottom) {
  const Vector3 offset = (top - point.Position).Normalised() * point.Radius;
  top = point.Position + offset;
  bottom = point.Position - offset;
}

}  // namespace

// The arguments are moved away, so the normal and the corners read the members. These are declared
// first and therefore already set.
LineSegment::LineSegment(std::shared_ptr<Point> start, std::shared_ptr<Point> end)
    : StartPoint(std::move(start)),
      EndPoint(std::move(end)),
      Normal(TurnedRight(DirectionBetween(StartPoint->Position.Flat(), EndPoint->Position.Flat()))),
      TopLeftCorner(StartPoint->Position + Normal),
      TopRightCorner(EndPoint->Position + Normal),
      BottomRightCorner(EndPoint->Position - Normal),
      BottomLeftCorner(StartPoint->Position - Normal) {}

std::shared_ptr<Point> LineSegment::GetMidpoint() const {
  return std::make_shared<Point>((StartPoint->Position + EndPoint->Position) / 2,
                                 (StartPoint->Radius + EndPoint->Radius) / 2);
}

Polyline::Polyline(std::vector<std::shared_ptr<Point>> points, const Style& style) : _points(std::move(points)) {
  PointsToLineSegments(style.IsClosed);
  // With fewer than two points there are no segments, and the caps would read the ends of an empty
  // list.
  if (!_lineSegments.empty()) GenerateMesh(style);
}

float Polyline::CombinedLength() const {
  float length = 0;
  for (std::size_t i = 1; i < _points.size(); ++i) length += (_points[i]->Position - _points[i - 1]->Position).Length();
  return length;
}

void Polyline::PointsToLineSegments(bool isClosed) {
  // Closing a line of two points would lay a second segment back over the first.
  const bool isLoop = isClosed && _points.size() > 2;
  for (std::size_t i = 1; i < _points.size(); ++i) _lineSegments.emplace_back(_points[i - 1], _points[i]);
  if (isLoop) _lineSegments.emplace_back(_points.back(), _points.front());

  for (std::size_t i = 1; i < _lineSegments.size(); ++i) MergeCorners(_lineSegments[i - 1], _lineSegments[i]);
  if (isLoop) MergeCorners(_lineSegments.back(), _lineSegments.front());

  // Both segments at a joint hold the same top corner and the same point, so they also get the
  // same bottom corner and the strip has no gap.
  for (LineSegment& each : _lineSegments) {
    ApplyRadius(*each.StartPoint, each.TopLeftCorner, each.BottomLeftCorner);
    ApplyRadius(*each.EndPoint, each.TopRightCorner, each.BottomRightCorner);
  }
}

void Polyline::GenerateMesh(const Style& style) {
  const float bodyStart = style.StartCapUV, bodyEnd = 1 - style.EndCapUV;
  if (style.HasStartCap && !style.IsClosed) {
    const Vector3 top = _lineSegments.front().TopLeftCorner, bottom = _lineSegments.front().BottomLeftCorner;
    // The vector across the strip is two radii long, so a cap's length is its share of the width:
    // radius 10 and a fraction of 0.4 give 8. At the other end the operands are swapped, which
    // turns the vector forward.
    const Vector3 back = TurnedRight(top - bottom) * style.StartCapUV;
    PopulateMesh({top + back, top, bottom + back, bottom}, 0, bodyStart);
  }
  for (const LineSegment& each : _lineSegments) {
    PopulateMesh({each.TopLeftCorner, each.TopRightCorner, each.BottomLeftCorner, each.BottomRightCorner}, bodyStart,
                 bodyEnd);
  }
  if (style.HasEndCap && !style.IsClosed) {
    const Vector3 top = _lineSegments.back().TopRightCorner, bottom = _lineSegments.back().BottomRightCorner;
    const Vector3 forward = TurnedRight(bottom - top) * style.EndCapUV;
    PopulateMesh({top, top + forward, bottom, bottom + forward}, bodyEnd, 1);
  }
}

void Polyline::PopulateMesh(const std::array<Vector3, 4>& corners, float uStart, float uEnd) {
  // Must be read before the insertion, so that the triangles refer to this quad's own vertices;
  // the second quad starts at 4.
  const int first = static_cast<int>(_mesh->Vertices.size());
  auto& uvs = _mesh->Uvs[0];
  auto& triangles = _mesh->Triangles();
  _mesh->Vertices.insert(_mesh->Vertices.end(), corners.begin(), corners.end());
  uvs.insert(uvs.end(), {{uStart, 1}, {uEnd, 1}, {uStart, 0}, {uEnd, 0}});
  triangles.insert(triangles.end(), {first + 3, first + 1, first + 2, first + 2, first + 1, first});
}

}  // namespace qs::effects
