#include "client/gui/effects/mesh_graphic.h"

template class qs::KnownComponent<qs::effects::MeshGraphic>;
template class qs::KnownComponent<qs::effects::MeshGraphicRawTexture>;

namespace qs::effects {
namespace {

// Uses only the mesh's shape and its first two texture coordinates.
void DrawPlain(const Mesh& mesh, const Color32& color, VertexBuffer& buffer) {
  mesh.DrawTo(buffer);
  for (Vertex& each : buffer.Vertices) each = {each.Position, color, {each.Uv0.X, each.Uv0.Y}};
}

// Returns -0.5 to 0.5 along each axis, or 0 along an axis on which the mesh is flat.
Vector3 PlaceIn(const Bounds& bounds, Vector3 point) {
  const auto share = [](float offset, float extent) { return extent > 0 ? offset / (2 * extent) : 0; };
  const Vector3 offset = point - bounds.Center;
  return {share(offset.X, bounds.Extents.X), share(offset.Y, bounds.Extents.Y), share(offset.Z, bounds.Extents.Z)};
}

void Fit(const Bounds& bounds, const Rectangle& area, VertexBuffer& buffer) {
  for (Vertex& each : buffer.Vertices) {
    const Vector3 place = PlaceIn(bounds, each.Position);
    const Vector2 flat = area.Center() + area.Size() * place.Flat();
    each.Position = {flat.X, flat.Y, place.Z};
  }
}

}  // namespace

void MeshGraphic::Draw(VertexBuffer& buffer) {
  if (!Mesh) return;
  DrawPlain(*Mesh, *Tint, buffer);
  if (FitInRect) Fit(Mesh->GetBounds(), Rect().LocalRectangle(), buffer);
}

void MeshGraphicRawTexture::Draw(VertexBuffer& buffer) {
  if (!Mesh) return;
  DrawPlain(*Mesh, *Tint, buffer);
  Fit(Mesh->GetBounds(), Rect().LocalRectangle(), buffer);
  for (Vertex& each : buffer.Vertices) {
    const float factor = Depth * each.Position.Z + 1;
    each.Position = each.Position * (IsXDistort ? Vector3{factor, 1, 0} : Vector3{1, factor, 0});
    each.Uv1 = {factor};  // the shader uses this to straighten the texture
    each.Normal = {1, 1, 1};
    each.Tangent = {1, 1, 1, 1};
  }
}

}  // namespace qs::effects
