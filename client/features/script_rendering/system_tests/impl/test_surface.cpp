/*
 * Provides the square on which the tools show a material, and the stepping through the material
 * keys. Show replaces the texture coordinates and the material of one mesh that is made once.
 */
#include "client/features/script_rendering/system_tests/impl/test_surface.h"

#include <utility>

#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/objects/base_poolable.h"

namespace qs::script_rendering {

TestSurface::TestSurface(const Component& tool, const char* name) {
  GameObject& object = tool.Owner().AddChild(name);
  object.SetLayer(BasePoolable::kRenderingLayer);
  object.Rect().SetPosition({500, 500, -1});
  const auto mesh = Make<Mesh>();
  // Around the position (500, 500), so the square covers 0 to 1000 on both axes.
  mesh->Vertices = {{-500, -500}, {500, -500}, {-500, 500}, {500, 500}};
  mesh->Triangles() = {0, 2, 1, 2, 3, 1};
  _renderer = &object.Add<MeshRenderer>();
  _renderer->Filter->Shape = mesh;
}

void TestSurface::Show(std::shared_ptr<Material> material, const Rectangle& area) {
  // The area counts y downwards, so the lower vertices, which come first, get YMax.
  _renderer->Filter->Shape->Uvs[0] = {
      {area.X, area.YMax()}, {area.XMax(), area.YMax()}, {area.X, area.Y}, {area.XMax(), area.Y}};
  _renderer->SetMaterial(std::move(material));
  _renderer->Owner().SetActive(true);
}

void TestSurface::Hide() { _renderer->Owner().SetActive(false); }

std::optional<std::uint32_t> MaterialSteps::Next(int direction, const std::function<bool(std::uint32_t)>& fits) {
  const MaterialsFactory* materials = MaterialsFactory::Instance();
  if (!materials) return std::nullopt;
  const auto keys = materials->GetMaterialKeys();
  for (std::size_t i = 0; i < keys.size(); ++i) {
    // Adding the size first keeps a step of -1 from going below zero: with 2 keys, index 0 becomes
    // (0 + 2 - 1) % 2 = 1. With no keys the loop does not run, so there is no division by zero.
    _index = (_index + keys.size() + static_cast<std::size_t>(direction)) % keys.size();
    if (fits(keys[_index])) return keys[_index];
  }
  return std::nullopt;
}

}  // namespace qs::script_rendering
