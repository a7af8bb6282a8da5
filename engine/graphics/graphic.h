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

// Anything of the user interface that can be seen: images, texts and graphics that draw themselves.
class Graphic : public Component {
 public:
  Setting<Color> Tint{"Color"};
  Setting<bool> CatchesTouches{"RaycastTarget", true};

  // Multiplied with all that is drawn. Controls show by it what state they are in, and leave the colour alone.
  Color StateTint;

  void SetColor(const Color& color) { Tint = color; }
  void SetAlpha(float alpha) { SetColor(Tint->WithAlpha(alpha)); }

  // The material that others may share. Asking for the own one makes a private copy.
  const std::shared_ptr<Material>& SharedMaterial() const { return _material ? _material.Get() : DefaultMaterial(); }
  void SetMaterial(std::shared_ptr<Material> material);  // none: the default one
  Material& OwnMaterial();

  // The mesh is built anew before the next drawing. That also happens when the colour or the rectangle changes.
  void MarkDirty() { _isDirty = true; }
  const VertexBuffer& GetMesh();

  // Fills the buffer in the rectangle's own space. The base draws nothing.
  virtual void Draw(VertexBuffer& mesh) {}
  // The texture it is drawn with; none: the material's, or plain white.
  virtual std::shared_ptr<Texture> MainTexture() const { return nullptr; }
  // The texture that holds its opacity, where that is kept apart from the colours.
  virtual std::shared_ptr<Texture> AlphaTexture() const { return nullptr; }
  virtual const std::shared_ptr<Material>& DefaultMaterial() const { return Material::ForInterface(); }
  // Adds what only the graphic itself knows: a text its letters.
  virtual void Describe(DrawItem& item) const {}
  // Whether a touch at this screen point, which lies in the rectangle, hits the graphic.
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
