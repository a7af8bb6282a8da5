#pragma once

#include <memory>

#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"
#include "engine/graphics/vertex_buffer.h"
#include "engine/scene/component.h"

namespace qs {

struct DrawItem;

// Changes the mesh of the graphic on the same object before it is drawn.
class MeshModifier : public Component {
 public:
  virtual void Modify(VertexBuffer& mesh) = 0;
  void OnEnabled() override { MarkDirty(); }
  void OnDisabled() override { MarkDirty(); }

 protected:
  void MarkDirty();
};

// The base of all visible UI components: images, texts and custom-drawn graphics.
class Graphic : public Component {
 public:
  Setting<Color> Tint{"Color"};
  Setting<bool> CatchesTouches{"RaycastTarget", true};

  // Multiplies all drawn colours. Controls use it to show their state without changing the graphic's own colour.
  Color StateTint;

  void SetColor(const Color& color) { Tint = color; }
  void SetAlpha(float alpha) { SetColor(Tint->WithAlpha(alpha)); }

  // The material, which other graphics may share. OwnMaterial makes a private copy.
  const std::shared_ptr<Material>& SharedMaterial() const { return _material ? _material.Get() : DefaultMaterial(); }
  void SetMaterial(std::shared_ptr<Material> material);  // null restores the default
  Material& OwnMaterial();

  // The mesh is built anew before the next drawing. That also happens when the colour or the rectangle changes.
  void MarkDirty() { _isDirty = true; }
  const VertexBuffer& GetMesh();

  // Fills the buffer in the rectangle's own space. The base draws nothing.
  virtual void Draw(VertexBuffer& mesh) {}
  // The texture it is drawn with. Null means the material's texture, or plain white.
  virtual std::shared_ptr<Texture> MainTexture() const { return nullptr; }
  // The texture that holds its opacity, where that is kept apart from the colours.
  virtual std::shared_ptr<Texture> AlphaTexture() const { return nullptr; }
  virtual const std::shared_ptr<Material>& DefaultMaterial() const { return Material::ForInterface(); }
  // Adds data that the mesh does not hold, such as the letters of a text.
  virtual void Describe(DrawItem& item) const {}
  // Whether a touch at this screen point hits the graphic. The point is known to be inside the rectangle.
  virtual bool IsHit(Vector2 screenPoint) const { return true; }

  void OnRectChanged() override { MarkDirty(); }

 private:
  Asset<Material> _material{"Material", Presence::Optional};
  VertexBuffer _mesh;
  Color _meshTint;
  bool _isDirty = true;
  bool _ownsMaterial = false;
};

}  // namespace qs
