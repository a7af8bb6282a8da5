/*
 * Makes the two kinds of masks. A plain one is only data, four words of a load message. A complex
 * one also has an object in the scene, whose mesh is drawn with a material that carries the mask's
 * stencil number; it can be reshaped, switched on and off, and finally disposed.
 */
#include "client/features/script_rendering/materials/mask_material.h"

#include "base/exception.h"
#include "base/format.h"
#include "base/text.h"
#include "engine/engine.h"
#include "engine/graphics/material.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {
namespace {

constexpr int kMaskLayer = 16;
constexpr float kMaskDepth = -10;
constexpr std::size_t kFloatsPerVertex = 3;

// Every three points are a triangle. Points that are left over are not drawn.
void SetTriangles(Mesh& mesh, std::vector<Vector3> points) {
  auto& triangles = mesh.Triangles();
  triangles.clear();
  // Seven points give the triangles 0 1 2 and 3 4 5, and point 6 stays without an index. The test
  // adds to i because size() - 2 would wrap around for an empty list.
  for (std::size_t i = 0; i + 2 < points.size(); i += 3) {
    for (std::size_t corner = i; corner < i + 3; ++corner) triangles.push_back(static_cast<int>(corner));
  }
  mesh.Vertices = std::move(points);
}

}  // namespace

std::shared_ptr<MaskMaterial> MaskMaterial::Create(std::span<const std::uint32_t> words, std::size_t& position) {
  // The position is compared first, since the unsigned subtraction would wrap around if it were
  // past the end. It moves only once four words are known to be there.
  if (position > words.size() || words.size() - position < 4)
    throw FormatException("The message of a mask is cut off.");
  const auto taken = words.subspan(position, 4);
  position += taken.size();
  auto made = std::make_shared<MaskMaterial>();
  made->RootElementId = taken[0];
  made->Banks = {taken[1]};
  made->BitPlane = taken[2];
  made->Hash = taken[3];
  return made;
}

std::string MaskMaterial::ToString() const {
  std::vector<std::string> banks;
  for (const std::uint32_t each : Banks) banks.push_back(std::to_string(each));
  return Format("MaskMaterial => RootElementId: {0}, BitPlane: {1}, Hash: {2}, Banks: [{3}]", RootElementId, BitPlane,
                Hash, Join(banks, ","));
}

std::shared_ptr<ComplexMaskMaterial> ComplexMaskMaterial::Create(std::span<const float> vertices, std::uint32_t hash,
                                                                 std::uint32_t rootElementId, std::uint32_t bank,
                                                                 std::uint32_t bitPlane, GameObject& maskRoot,
                                                                 const Material& stencilWriter, int stencilRef) {
  std::vector<Vector3> points;
  // Flips the y axis and drops the depth: (2, 3, 9) becomes (2, -3, 0). One or two floats left at
  // the end are ignored.
  for (; vertices.size() >= kFloatsPerVertex; vertices = vertices.subspan(kFloatsPerVertex)) {
    points.push_back({vertices[0], -vertices[1], 0});
  }

  auto made = Make<ComplexMaskMaterial>();
  made->Hash = hash;
  made->StencilRef = stencilRef;
  made->Banks = {bank};
  made->BitPlane = bitPlane;
  made->RootElementId = rootElementId;

  GameObject& writer = Engine::Current().GetScene().Create("cm", &maskRoot);
  writer.SetLayer(kMaskLayer);
  writer.Rect().SetLocalPosition({0, 0, kMaskDepth});
  made->_writer = &writer;
  made->_mesh = Make<Mesh>();
  SetTriangles(*made->_mesh, std::move(points));
  // The object and the mask share the mesh, so UpdateMesh() changes what is drawn without touching
  // the object.
  writer.Add<MeshFilter>().Shape = made->_mesh;
  // Setting the number on a copy keeps it apart from other masks made from the same stencilWriter.
  const auto material = stencilWriter.Copy();
  material->Set("_StencilRef", stencilRef);
  writer.Add<MeshRenderer>().SetMaterial(material);
  return made;
}

// Takes the points as they are. Unlike Create(), it does not flip y, so the caller must have done
// so.
void ComplexMaskMaterial::UpdateMesh(const std::vector<Vector3>& points) { SetTriangles(*_mesh, points); }

void ComplexMaskMaterial::Enable() {
  if (_writer) _writer->SetActive(true);
}

void ComplexMaskMaterial::Disable() {
  if (_writer) _writer->SetActive(false);
}

void ComplexMaskMaterial::Dispose() {
  _mesh->Clear();  // the object is destroyed only at the end of the frame
  if (_writer) Destroy(*_writer);
  // From here on, Enable() and Disable() do nothing, and another Dispose() only clears the mesh
  // again.
  _writer = nullptr;
}

}  // namespace qs::script_rendering
