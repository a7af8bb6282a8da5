/*
 * Builds a strip of triangles along a line of points, turned towards the camera. Shares measures
 * the line, and DrawTo uses the result both to refuse lines without length and to spread the
 * texture along u.
 */
#include "engine/graphics/ribbon.h"

#include "engine/graphics/camera.h"

namespace qs {

// Sums up the distances, then divides by the total: segments of 3 and 1 give 0, 0.75 and 1. If all
// points coincide the shares stay 0, which also avoids dividing by zero.
std::vector<float> Ribbon::Shares() const {
  std::vector<float> shares(Points.size());
  for (std::size_t i = 1; i < Points.size(); ++i) {
    shares[i] = shares[i - 1] + (Points[i].Position - Points[i - 1].Position).Length();
  }
  const float length = shares.empty() ? 0 : shares.back();
  if (length > 0) {
    for (float& each : shares) each /= length;
  }
  return shares;
}

void Ribbon::DrawTo(VertexBuffer& mesh, const Camera& camera) const {
  const std::vector<float> shares = Shares();
  if (shares.size() < 2 || shares.back() == 0) return;
  const Vector3 from = camera.Rect().Position();
  const Vector3 forward = camera.Rect().Rotation() * Vector3(0, 0, 1);
  // The mesh may already hold other vertices, so indices count from here.
  const int first = static_cast<int>(mesh.Vertices.size());
  const int last = static_cast<int>(Points.size()) - 1;
  Vector3 side;
  for (int i = 0; i <= last; ++i) {
    const Point& point = Points[static_cast<std::size_t>(i)];
    // A joint uses the average direction of its two segments.
    const auto towards = [&](int a, int b) {
      return (Points[static_cast<std::size_t>(b)].Position - Points[static_cast<std::size_t>(a)].Position).Normalised();
    };
    const Vector3 along = (i > 0 ? towards(i - 1, i) : Vector3()) + (i < last ? towards(i, i + 1) : Vector3());
    const Vector3 sight = camera.IsOrthographic ? forward : point.Position - from;
    const Vector3 across = Cross(sight, along).Normalised();
    // Where the line runs straight along the sight there is no sideways direction, so the point
    // keeps the side of the one before it.
    if (across != Vector3()) side = across;

    for (const float v : {1.0f, 0.0f}) {
      Vertex vertex;
      vertex.Position = point.Position + side * (point.Width * (v - 0.5f));
      vertex.Tint = point.Tint;
      vertex.Uv0 = {shares[static_cast<std::size_t>(i)], v};
      mesh.Vertices.push_back(vertex);
    }
    if (i == 0) continue;
    // Each point adds two vertices. In an empty mesh, point 1 has corner 2, which gives the
    // triangles 0 2 1 and 1 2 3.
    const int corner = first + 2 * i;
    mesh.AddTriangle(corner - 2, corner, corner - 1);
    mesh.AddTriangle(corner - 1, corner, corner + 1);
  }
}

}  // namespace qs
