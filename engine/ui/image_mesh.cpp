/*
 * Turns a picture into vertices and triangles that are appended to the given mesh. A patch is one
 * quad. A frame is cut into three by three cells, and each visible cell passes through the tiler,
 * which emits one patch per tile. A sector is a fan of triangles round a point, bounded by the
 * rectangle.
 */
#include "engine/ui/image_mesh.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace qs {
namespace {

constexpr float kMostTiles = 4000;

Vertex MakeVertex(Vector2 position, Vector2 uv, const Color32& tint) {
  Vertex vertex;
  vertex.Position = position;
  vertex.Uv0 = {uv.X, uv.Y};
  vertex.Tint = tint;
  return vertex;
}

// Shrinks both borders proportionally if they do not fit in the size.
void FitBorder(float& before, float& after, float size) {
  // Borders of 30 and 10 in a size of 20 get the factor 0.5 and become 15 and 5, leaving no
  // middle. The second test keeps the division away from a zero sum.
  if (before + after <= size || before + after <= 0) return;
  const float factor = size / (before + after);
  before *= factor;
  after *= factor;
}

// Repeats a piece of the texture; the last tile of a row or column is cut.
void AddTiles(VertexBuffer& mesh, const Rectangle& area, const Vector4& uv, const Color32& tint, Vector2 tile) {
  if (area.Width <= 0 || area.Height <= 0) return;
  const float count = std::ceil(area.Width / tile.X) * std::ceil(area.Height / tile.Y);
  // Both sides grow by one factor. A grid of 200 by 80 counts 16000, so the factor is sqrt(4) *
  // 1.1 = 2.2 and the grid becomes 91 by 37.
  if (count > kMostTiles) tile = tile * std::sqrt(count / kMostTiles) * 1.1f;
  for (float y = 0; y < area.Height; y += tile.Y) {
    const float height = std::min(tile.Y, area.Height - y);
    for (float x = 0; x < area.Width; x += tile.X) {
      const float width = std::min(tile.X, area.Width - x);
      // A cut tile takes the same share of the texture: 10 units of a 40 unit tile show its first
      // quarter, unsqueezed.
      AddPatch(mesh, {area.X + x, area.Y + y, width, height},
               {uv.X, uv.Y, Lerp(uv.X, uv.Z, width / tile.X), Lerp(uv.Y, uv.W, height / tile.Y)}, tint);
    }
  }
}

// From the centre to the edge of the unit square.
Vector2 EdgePoint(const PictureSector& sector, float degrees) {
  const Vector2 center = sector.Center;
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  // Dividing by Shape turns an angle measured in the picture's proportions into a direction in the
  // unit square.
  const Vector2 direction{std::cos(angle) / sector.Shape.X, std::sin(angle) / sector.Shape.Y};
  const auto reach = [](float from, float along) {
    if (std::abs(along) < 1e-6f) return std::numeric_limits<float>::max();
    // Steps to the side ahead: from 0.5 along 0.25 gives 2. The smaller result of the two axes is
    // the side hit first.
    return ((along > 0 ? 1 : 0) - from) / along;
  };
  const Vector2 point = center + direction * std::min(reach(center.X, direction.X), reach(center.Y, direction.Y));
  return {Clamp01(point.X), Clamp01(point.Y)};
}

}  // namespace

void AddPatch(VertexBuffer& mesh, const Rectangle& area, const Vector4& uv, const Color32& tint) {
  mesh.AddQuad({MakeVertex({area.X, area.Y}, {uv.X, uv.Y}, tint), MakeVertex({area.X, area.YMax()}, {uv.X, uv.W}, tint),
                MakeVertex({area.XMax(), area.YMax()}, {uv.Z, uv.W}, tint),
                MakeVertex({area.XMax(), area.Y}, {uv.Z, uv.Y}, tint)});
}

void AddFrame(VertexBuffer& mesh, const PictureFrame& frame, const Color32& tint) {
  Vector4 border = frame.Border;
  FitBorder(border.X, border.Z, frame.Area.Width);
  FitBorder(border.Y, border.W, frame.Area.Height);
  const float xs[] = {frame.Area.X, frame.Area.X + border.X, frame.Area.XMax() - border.Z, frame.Area.XMax()};
  const float ys[] = {frame.Area.Y, frame.Area.Y + border.Y, frame.Area.YMax() - border.W, frame.Area.YMax()};
  const float us[] = {frame.OuterUv.X, frame.InnerUv.X, frame.InnerUv.Z, frame.OuterUv.Z};
  const float vs[] = {frame.OuterUv.Y, frame.InnerUv.Y, frame.InnerUv.W, frame.OuterUv.W};
  const bool isTiled = frame.TileSize.X > 0 && frame.TileSize.Y > 0;
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      if (row == 1 && column == 1 && !frame.FillsCenter) continue;
      const Rectangle area{xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]};
      if (area.Width <= 0 || area.Height <= 0) continue;
      // A corner's tile is the whole cell, so it gives one patch. Side cells repeat along their
      // length only, the centre both ways.
      const Vector2 tile{isTiled && column == 1 ? frame.TileSize.X : area.Width,
                         isTiled && row == 1 ? frame.TileSize.Y : area.Height};
      AddTiles(mesh, area, {us[column], vs[row], us[column + 1], vs[row + 1]}, tint, tile);
    }
  }
}

void AddSector(VertexBuffer& mesh, const Rectangle& area, const Vector4& uv, const Color32& tint,
               const PictureSector& sector) {
  // The edge of the sector: both ends, and the corners between them.
  std::vector<std::pair<float, Vector2>> edge{{0, EdgePoint(sector, sector.Start)},
                                              {std::abs(sector.Sweep), EdgePoint(sector, sector.Start + sector.Sweep)}};
  // Without these corners the fan would cut straight across them.
  for (const Vector2 corner : {Vector2{0, 0}, Vector2{0, 1}, Vector2{1, 1}, Vector2{1, 0}}) {
    const Vector2 away = (corner - sector.Center) * sector.Shape;
    if (away == Vector2{}) continue;
    const float angle = std::atan2(away.Y, away.X) * 180 / std::numbers::pi_v<float>;
    // Degrees turned from the start before the corner is met; 720 lifts negative differences above
    // zero, since fmod keeps the sign. From 90 with a sweep of -90, a corner at 45 gives 45 and is
    // kept, while one at 135 gives 315 and is dropped.
    float passed = std::fmod((sector.Sweep < 0 ? sector.Start - angle : angle - sector.Start) + 720, 360.0f);
    if (passed > 0.001f && passed < std::abs(sector.Sweep) - 0.001f) edge.emplace_back(passed, corner);
  }
  // The fan joins neighbours in this list, so they must follow the sweep.
  std::sort(edge.begin(), edge.end(), [](const auto& a, const auto& b) { return a.first < b.first; });

  const auto add = [&](Vector2 share) {
    mesh.Vertices.push_back(
        MakeVertex(area.Min() + area.Size() * share, {Lerp(uv.X, uv.Z, share.X), Lerp(uv.Y, uv.W, share.Y)}, tint));
    return static_cast<int>(mesh.Vertices.size()) - 1;
  };
  const int center = add(sector.Center);
  int before = add(edge.front().second);
  for (std::size_t i = 1; i < edge.size(); ++i) {
    const int next = add(edge[i].second);
    mesh.AddTriangle(center, before, next);
    before = next;
  }
}

}  // namespace qs
