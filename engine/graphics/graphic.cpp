/*
 * Caches each graphic's mesh, which GetMesh rebuilds only after MarkDirty or a change of tint, and
 * replaces a shared material with a private copy on demand.
 */
#include "engine/graphics/graphic.h"

#include "engine/assets/skeleton_rule.h"

namespace qs {

const bool kGrownGraphicsHaveTheDefaultMaterial = AmendSkeleton<Graphic>("Material", {.StaysEmpty = true});

void MeshModifier::MarkDirty() {
  if (Graphic* graphic = Owner().Get<Graphic>()) graphic->MarkDirty();
}

void Graphic::SetMaterial(std::shared_ptr<Material> material) {
  _material = std::move(material);
  _ownsMaterial = false;
}

Material& Graphic::OwnMaterial() {
  // SetMaterial clears _ownsMaterial, so the flag must be set after it.
  if (!_ownsMaterial) SetMaterial(SharedMaterial()->Copy());
  _ownsMaterial = true;
  return *_material;
}

const VertexBuffer& Graphic::GetMesh() {
  // SetColor does not call MarkDirty, so the tint is compared here.
  if (!_isDirty && _meshTint == *Tint) return _mesh;
  _isDirty = false;
  _meshTint = Tint;
  _mesh.Clear();
  Draw(_mesh);
  for (MeshModifier* modifier : Owner().GetAll<MeshModifier>()) {
    if (modifier->IsEnabled()) modifier->Modify(_mesh);
  }
  return _mesh;
}

}  // namespace qs
