#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/math.h"
#include "engine/scene/handle.h"

namespace qs {
class GameObject;
class Material;
class Mesh;
}  // namespace qs

namespace qs::script_rendering {

// Says which elements a rectangular mask clips.
struct MaskMaterial {
  std::uint32_t Hash = 0;
  std::uint32_t RootElementId = 0;
  std::vector<std::uint32_t> Banks;
  std::uint32_t BitPlane = 0;

  // Reads four words from `position` on and moves it past them. Throws FormatException if there are fewer.
  static std::shared_ptr<MaskMaterial> Create(std::span<const std::uint32_t> words, std::size_t& position);

  void AddBank(std::uint32_t bank) { Banks.push_back(bank); }
  std::string ToString() const;
};

// A mask of any shape, which it draws into the stencil buffer.
class ComplexMaskMaterial final : public Object {
 public:
  // Three floats a vertex, and three vertices a triangle.
  static std::shared_ptr<ComplexMaskMaterial> Create(std::span<const float> vertices, std::uint32_t hash,
                                                     std::uint32_t rootElementId, std::uint32_t bank,
                                                     std::uint32_t bitPlane, GameObject& maskRoot,
                                                     const Material& stencilWriter, int stencilRef);

  std::uint32_t Hash = 0;
  int StencilRef = 0;
  std::vector<std::uint32_t> Banks;
  std::uint32_t BitPlane = 0;
  std::uint32_t RootElementId = 0;

  // Every three points are a triangle.
  void UpdateMesh(const std::vector<Vector3>& points);
  // Show or hide the mask. Both do nothing after Dispose.
  void Enable();
  void Disable();
  void Dispose();

 private:
  Handle<GameObject> _writer;
  std::shared_ptr<Mesh> _mesh;
};

}  // namespace qs::script_rendering
