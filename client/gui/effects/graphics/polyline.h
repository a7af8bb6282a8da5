#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/graphics/mesh.h"

namespace qs::effects {

// Points are shared: by neighbouring segments, and by a branch and the line that it grows from.
struct Point {
  Vector3 Position;
  float Radius = 0;  // half the strip's width
};

// The part of a strip between two points. "Top" is the side that the normal points to.
struct LineSegment {
  LineSegment(std::shared_ptr<Point> start, std::shared_ptr<Point> end);

  Vector3 StartToEnd() const { return EndPoint->Position - StartPoint->Position; }
  // A new point halfway between the ends, with their mean radius.
  std::shared_ptr<Point> GetMidpoint() const;

  std::shared_ptr<Point> StartPoint;
  std::shared_ptr<Point> EndPoint;
  Vector3 Normal;  // a unit vector in the plane, to the right of the direction; zero if there is no direction
  Vector3 TopLeftCorner;
  Vector3 TopRightCorner;
  Vector3 BottomRightCorner;
  Vector3 BottomLeftCorner;
};

// A textured strip of quads through a list of points. The constructor builds the mesh; later changes of the points do
// not affect it.
class Polyline {
 public:
  struct Style {
    bool IsClosed = false;  // a closed line has no caps
    bool HasStartCap = false;
    bool HasEndCap = false;
    // The fractions of the texture's width that belong to the caps. Each body quad shows the part between them.
    float StartCapUV = 0.4f;
    float EndCapUV = 0.4f;
  };

  Polyline(std::vector<std::shared_ptr<Point>> points, const Style& style);

  const std::vector<std::shared_ptr<Point>>& Points() const { return _points; }
  const std::vector<LineSegment>& GetLineSegments() const { return _lineSegments; }
  const qs::Mesh& Mesh() const { return *_mesh; }
  // From the first point to the last, without the closing segment.
  float CombinedLength() const;

 private:
  void PointsToLineSegments(bool isClosed);
  void GenerateMesh(const Style& style);
  // The corners are top left, top right, bottom left, bottom right.
  void PopulateMesh(const std::array<Vector3, 4>& corners, float uStart, float uEnd);

  std::vector<std::shared_ptr<Point>> _points;
  std::vector<LineSegment> _lineSegments;
  std::shared_ptr<qs::Mesh> _mesh = Make<qs::Mesh>();
};

}  // namespace qs::effects
