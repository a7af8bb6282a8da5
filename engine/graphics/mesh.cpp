/*
 * Edits, merges and measures triangle meshes and copies them into vertex buffers. The colour and
 * UV lists run parallel to the vertices but may be shorter, so Combine pads them to keep later
 * parts aligned, while DrawTo reads a default for a missing value. Both shift triangle indices by
 * the number of vertices that were there before.
 */
#include "engine/graphics/mesh.h"

#include <algorithm>

#include "engine/assets/asset_stand_in.h"
#include "engine/graphics/vertex_buffer.h"

namespace qs {
namespace {

template <class T>
T At(const std::vector<T>& values, std::size_t index) {
  return index < values.size() ? values[index] : T();
}

// Appends one part's values, after padding the list so that they start at the part's first vertex.
template <class T>
void Append(std::vector<T>& all, const std::vector<T>& part, std::size_t first, std::size_t count) {
  if (part.empty()) return;
  // If the first part has 4 vertices and no colours, this adds 4 default colours before the second
  // part's, which then start at index 4 like its vertices.
  all.resize(first);
  all.insert(all.end(), part.begin(), part.begin() + static_cast<std::ptrdiff_t>(std::min(part.size(), count)));
}

Color32 Blend(const Color32& a, const Color32& b) {
  // Adding 127 rounds to the nearest value: 200 and 150 give 30127 / 255 = 118, where plain
  // division would give 117.
  const auto channel = [](int x, int y) { return static_cast<std::uint8_t>((x * y + 127) / 255); };
  return {channel(a.R, b.R), channel(a.G, b.G), channel(a.B, b.B), channel(a.A, b.A)};
}

const bool kMeshHasStandIn = UseAssetStandIn(TypeKey::Of<Mesh>(), [](const std::string& name) {
  auto mesh = Make<Mesh>();
  mesh->Name = name;
  return mesh;
});

}  // namespace

std::vector<int>& Mesh::Triangles(std::size_t subMesh) {
  if (SubMeshes.size() <= subMesh) SubMeshes.resize(subMesh + 1);
  return SubMeshes[subMesh];
}

void Mesh::Clear() {
  Vertices.clear();
  Colors.clear();
  for (auto& each : Uvs) each.clear();
  // One empty sub-mesh remains, which Combine relies on when it writes to SubMeshes[0].
  SubMeshes.resize(1);
  SubMeshes[0].clear();
}

Bounds Mesh::GetBounds() const {
  if (Vertices.empty()) return {};
  Vector3 low = Vertices.front(), high = low;
  for (const Vector3& each : Vertices) {
    low = {std::min(low.X, each.X), std::min(low.Y, each.Y), std::min(low.Z, each.Z)};
    high = {std::max(high.X, each.X), std::max(high.Y, each.Y), std::max(high.Z, each.Z)};
  }
  return {(low + high) / 2, (high - low) / 2};
}

void Mesh::Combine(const std::vector<const Mesh*>& parts) {
  // This empties the mesh before the parts are read, so it must not be one of them.
  Clear();
  for (const Mesh* part : parts) {
    const std::size_t first = Vertices.size();
    const std::size_t count = part->Vertices.size();
    Append(Colors, part->Colors, first, count);
    for (std::size_t set = 0; set < Uvs.size(); ++set) Append(Uvs[set], part->Uvs[set], first, count);
    Vertices.insert(Vertices.end(), part->Vertices.begin(), part->Vertices.end());
    for (const auto& triangles : part->SubMeshes) {
      for (const int index : triangles) SubMeshes[0].push_back(index + static_cast<int>(first));
    }
  }
}

void Mesh::DrawTo(VertexBuffer& buffer, std::size_t subMesh, const Color32& tint) const {
  if (subMesh >= SubMeshes.size()) return;
  const int first = static_cast<int>(buffer.Vertices.size());
  const int count = static_cast<int>(Vertices.size());
  for (std::size_t i = 0; i < Vertices.size(); ++i) {
    Vertex vertex;
    vertex.Position = Vertices[i];
    vertex.Tint = Blend(At(Colors, i), tint);
    vertex.Uv0 = At(Uvs[0], i);
    vertex.Uv1 = At(Uvs[1], i);
    buffer.Vertices.push_back(vertex);
  }
  const auto& triangles = SubMeshes[subMesh];
  const auto isVertex = [&](int index) { return index >= 0 && index < count; };
  // One or two indices left over at the end form no triangle and are ignored.
  for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
    const int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
    // The check comes before the shift, because a negative index plus first could point at a
    // vertex that another mesh added.
    if (isVertex(a) && isVertex(b) && isVertex(c)) buffer.AddTriangle(first + a, first + b, first + c);
  }
}

}  // namespace qs
