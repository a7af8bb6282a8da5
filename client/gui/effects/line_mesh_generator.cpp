/*
 * Turns a list of points into a textured strip of quads. CreateLine has Cut place a cross-section
 * at each point, where Weld moves its two ends to the mitre with the segment before, and then
 * joins neighbouring sections with AddQuad. ApplySettings must come first and SetTile after it,
 * because ApplySettings resets the row. The sections are kept between calls but cleared by each
 * Cut.
 */
#include "client/gui/effects/line_mesh_generator.h"

#include "engine/graphics/sprite.h"
#include "engine/graphics/vertex_buffer.h"

namespace qs::effects {
namespace {

constexpr float kUpperCosinusLimit = 0.9999f;

// The tangent of half the angle by which the line turns; negative for a clockwise turn.
float TanAngle(Vector2 before, Vector2 after) {
  const float cosine = Dot(before, after);
  // Rounding can push the cosine of a straight line above 1, where acos returns NaN.
  if (cosine >= kUpperCosinusLimit) return 0;
  const float tangent = std::tan(std::acos(cosine) / 2);
  return Cross(before, after).Z < 0 ? -tangent : tangent;
}

// The point where two edges meet. Without the mitre, one would end at `end` and the other begin at `start`.
Vector2 Intersection(Vector2 end, Vector2 start, float tanAngle) {
  const Vector2 middle = (end + start) / 2;
  // For a line of width 1 that goes right and then up around the origin, the left edges pass
  // through (0, -1) and (1, 0). The tangent is 1, and the result is their corner (1, -1).
  return middle + Vector2{middle.Y - end.Y, end.X - middle.X} * tanAngle;
}

void Weld(const LineCrossSection& before, LineCrossSection& after) {
  // The edges of the previous segment are taken at the new width, so that both pairs lie equally
  // far from the centre.
  const Vector2 left = after.Center + before.LeftDirection() * after.Width;
  const Vector2 right = after.Center - before.LeftDirection() * after.Width;
  // The mitre of a line that turns back on itself would be infinitely long.
  const bool turnsBack = Dot(before.ForwardDirection, after.ForwardDirection) <= -kUpperCosinusLimit;
  const float tanAngle = turnsBack ? 0 : TanAngle(before.ForwardDirection, after.ForwardDirection);
  after.Left = turnsBack ? left : Intersection(left, after.Left, tanAngle);
  after.Right = turnsBack ? right : Intersection(right, after.Right, tanAngle);
}

}  // namespace

// Left and Right read ForwardDirection, so it must stay declared before them in the class.
LineCrossSection::LineCrossSection(Vector2 center, Vector2 towards, float width)
    : Center(center),
      ForwardDirection(DirectionBetween(center, towards)),
      Left(center + LeftDirection() * width),
      Right(center - LeftDirection() * width),
      Width(width) {}

void LineMeshGenerator::ApplySettings(const Sprite* sprite, Color32 color, Vector2 uvOffset) {
  _color = color;
  _spriteUv = sprite ? sprite->OuterUv() : Vector4{0, 0, 1, 1};
  // With a sprite from 0.5 to 1 and an offset of (0.2, 0.8), the body runs from 0.6 to 0.9.
  _bodyStart = Lerp(_spriteUv.X, _spriteUv.Z, Clamp01(uvOffset.X));
  _bodyEnd = Lerp(_spriteUv.X, _spriteUv.Z, Clamp01(uvOffset.Y));
  SetTile(0, 1);
}

void LineMeshGenerator::SetTile(int row, int rowCount) {
  const float height = rowCount == 0 ? 1 : static_cast<float>(rowCount);
  _bottom = Lerp(_spriteUv.Y, _spriteUv.W, Clamp01(static_cast<float>(row) / height));
  _top = Lerp(_spriteUv.Y, _spriteUv.W, Clamp01((static_cast<float>(row) + 1) / height));
}

void LineMeshGenerator::CreateLine(VertexBuffer& buffer, const std::vector<LineElement>& elements, bool hasStartCap,
                                   bool hasEndCap) {
  // Cut reads the first two elements, so the size has to be checked before it.
  if (elements.size() < 2 || !Cut(elements)) return;
  if (hasStartCap) {
    const LineCrossSection& first = _sections.front();
    const Vector2 tip = first.Center - first.ForwardDirection * first.Width;
    AddQuad(buffer, {tip, first.Center, first.Width}, first, _spriteUv.X, _bodyStart);
  }
  const auto uAt = [this](const LineCrossSection& section) {
    return Lerp(_bodyStart, _bodyEnd, Clamp01(section.NormalisedPositionOnLine));
  };
  for (std::size_t i = 1; i < _sections.size(); ++i) {
    AddQuad(buffer, _sections[i - 1], _sections[i], uAt(_sections[i - 1]), uAt(_sections[i]));
  }
  if (hasEndCap) {
    const LineCrossSection& last = _sections.back();
    const Vector2 step = last.ForwardDirection * last.Width;
    AddQuad(buffer, last, {last.Center + step, last.Center + step * 2, last.Width}, _bodyEnd, _spriteUv.Z);
  }
}

bool LineMeshGenerator::Cut(const std::vector<LineElement>& elements) {
  _sections.clear();
  _sections.emplace_back(elements[0].Position, elements[1].Position, elements[0].Thickness);
  float length = 0;
  for (std::size_t i = 1; i < elements.size(); ++i) {
    const LineCrossSection& before = _sections.back();
    const Vector2 point = elements[i].Position;
    // The last point has no successor; going straight on leaves its section square to the line.
    const Vector2 next = i + 1 < elements.size() ? elements[i + 1].Position : point + before.ForwardDirection;
    LineCrossSection section(point, next, elements[i].Thickness);
    length += (point - before.Center).Length();
    section.NormalisedPositionOnLine = length;
    Weld(before, section);
    // This can move the sections in memory and invalidate `before`, so it comes last.
    _sections.push_back(section);
  }
  if (!(length > 0)) return false;
  // Points at distances of 0, 30 and 100 end up at 0, 0.3 and 1.
  for (LineCrossSection& each : _sections) each.NormalisedPositionOnLine /= length;
  return true;
}

void LineMeshGenerator::AddQuad(VertexBuffer& buffer, const LineCrossSection& from, const LineCrossSection& to,
                                float uFrom, float uTo) const {
  const int first = static_cast<int>(buffer.Vertices.size());
  buffer.Vertices.insert(buffer.Vertices.end(), {{from.Left, _color, {uFrom, _bottom}},
                                                 {from.Right, _color, {uFrom, _top}},
                                                 {to.Right, _color, {uTo, _top}},
                                                 {to.Left, _color, {uTo, _bottom}}});
  buffer.AddTriangle(first, first + 1, first + 3);
  buffer.AddTriangle(first + 1, first + 2, first + 3);
}

}  // namespace qs::effects
