/*
 * Masks clip in two ways. Rectangles are turned into viewport limits, ordered as left, right,
 * lower and upper, which go to the shader as a property; stencil masks pass their work on to a
 * material and are identified by its reference number. A group narrows the limits of its
 * rectangles to their common part.
 */
#include "client/features/script_rendering/objects/impl/mask_instances.h"

#include <algorithm>
#include <bit>
#include <limits>

#include "base/not_implemented_exception.h"
#include "client/features/script_rendering/materials/mask_material.h"
#include "client/features/script_rendering/objects/tessaline_camera.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"

namespace qs::script_rendering {
namespace {

constexpr float kMaskDepth = -300;

}  // namespace

PropertyBlock IMaskInstance::GetMaterialPropertyBlock(const Color& color) const {
  PropertyBlock block;
  block.Set("_MaskDimensions", GetDimensions());
  block.Set("_MainColor", color);
  return block;
}

// Callers have to ask IsStencil first.
int IMaskInstance::StencilRef() const { throw NotImplementedException("A rectangular mask has no stencil reference."); }

void StencilInstance::UpdateMesh(const std::vector<Vector3>& vertices) { _material->UpdateMesh(vertices); }
void StencilInstance::Enable() { _material->Enable(); }
void StencilInstance::Disable() { _material->Disable(); }
void StencilInstance::Dispose() { _material->Dispose(); }
int StencilInstance::StencilRef() const { return _material->StencilRef; }

// The limits are left out, because the stencil buffer does the clipping.
PropertyBlock StencilInstance::GetMaterialPropertyBlock(const Color& color) const {
  PropertyBlock block;
  block.Set("_Color", color);
  return block;
}

int StencilInstance::GetInternalHash() const {
  // Plane 1, root 5 and first bank 1 give 5. Further banks do not count, and a material without
  // banks makes the access throw.
  return static_cast<int>(_material->BitPlane ^ _material->RootElementId ^ _material->Banks.at(0));
}

// Needs at least three vertices. Width and height are taken from single coordinates, not from
// differences, and are later measured from the position; the area's X and Y only enter the hash.
Mask::Mask(const UpdateMaskCommand& command)
    : _position(command.X, command.Y, kMaskDepth),
      _scale(command.ScaleX, command.ScaleY, command.ScaleZ),
      _area{command.Vertices[0].X, command.Vertices[1].Y, command.Vertices[2].X, command.Vertices[0].Y} {
  std::uint32_t hash = 2166136261;
  for (const float each :
       {_position.X, _position.Y, _scale.X, _scale.Y, _scale.Z, _area.X, _area.Y, _area.Width, _area.Height}) {
    // Hashes the bits of each float, so 0 and -0 differ, and the order of the values matters. The
    // arithmetic is unsigned and wraps on overflow. The depth is left out as it is the same for
    // all masks.
    hash = (hash ^ std::bit_cast<std::uint32_t>(each)) * 16777619;
  }
  _internalHash = static_cast<int>(hash);
}

Vector4 Mask::GetMaskDimension() const {
  const TessalineObjects* objects = TessalineObjects::Instance();
  const GameObject* root = objects ? objects->MaskRoot() : nullptr;
  const TessalineCamera* layerCamera = TessalineCamera::Instance();
  const Camera* camera = layerCamera ? layerCamera->GetCamera() : nullptr;
  // Without a root or a camera there is nothing to convert with, so the mask clips nothing.
  if (!root || !camera) return IMaskInstance::kWholeView;

  const Vector3 corner = root->Rect().ToWorld(_position);
  const Vector3 scale = root->Rect().Scale() * _scale;
  const Vector3 a = camera->WorldToViewport(corner);
  const Vector3 b = camera->WorldToViewport(corner + Vector3(_area.Width * scale.X, _area.Height * scale.Y));
  // A negative scale can swap the corners: X values of 0.75 and 0.25 still give 0.25 to 0.75.
  return {std::min(a.X, b.X), std::max(a.X, b.X), std::min(a.Y, b.Y), std::max(a.Y, b.Y)};
}

Vector4 MaskInstanceGroup::GetDimensions() const {
  constexpr float kFar = std::numeric_limits<float>::max();
  // Starts without bounds, so the first member sets them and an empty group keeps them. Ranges of
  // 0.1 to 0.6 and 0.4 to 0.9 leave 0.4 to 0.6; ranges that do not meet leave a lower limit above
  // the upper one.
  Vector4 common{-kFar, kFar, -kFar, kFar};
  for (const auto& each : _members) {
    const Vector4 area = each->GetDimensions();
    common = {std::max(common.X, area.X), std::min(common.Y, area.Y), std::max(common.Z, area.Z),
              std::min(common.W, area.W)};
  }
  return common;
}

int MaskInstanceGroup::GetInternalHash() const {
  int hash = 0;
  // The order of the members does not matter, and two with equal hashes cancel out.
  for (const auto& each : _members) hash ^= each->GetInternalHash();
  return hash;
}

}  // namespace qs::script_rendering
