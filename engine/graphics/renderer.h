#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"
#include "engine/graphics/sorting.h"
#include "engine/graphics/vertex_buffer.h"
#include "engine/scene/component.h"

namespace qs {

class Camera;

// Draws an object in the world, for the cameras that show its layer. Renderers with equal sorting are drawn from the
// farthest to the nearest.
class Renderer : public Component {
 public:
  Setting<std::string> SortingLayer{"SortingLayer", "Default"};
  Setting<int> SortingOrder{"SortingOrder"};
  Sorting GetSorting() const { return {*SortingLayer, *SortingOrder}; }

  // Overrides material values for this renderer only, even if its materials are shared.
  PropertyBlock Properties;

  // The materials, one for each sub-mesh, which other renderers may share. OwnMaterial makes a private copy of the
  // first.
  std::vector<std::shared_ptr<Material>> SharedMaterials() const { return {_materials.begin(), _materials.end()}; }
  std::shared_ptr<Material> SharedMaterial() const { return _materials.empty() ? nullptr : _materials[0].Get(); }
  void SetMaterials(const std::vector<std::shared_ptr<Material>>& materials);
  void SetMaterial(std::shared_ptr<Material> material);  // the first one
  Material& OwnMaterial();

  // In world space, as the camera sees it: one mesh for each material.
  virtual std::vector<VertexBuffer> Draw(const Camera& camera) = 0;

 private:
  FieldList<Asset<Material>> _materials{"Materials"};
  bool _ownsMaterial = false;
};

}  // namespace qs
