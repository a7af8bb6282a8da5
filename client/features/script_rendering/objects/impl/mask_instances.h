#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "client/features/script_rendering/objects/mask_manager.h"

namespace qs::script_rendering {

class ComplexMaskMaterial;

// For elements without a mask.
class NullMaskInstance final : public IMaskInstance {
 public:
  Vector4 GetDimensions() const override { return kWholeView; }
  int GetInternalHash() const override { return 0; }
};

// A mask that is drawn into the stencil buffer.
class StencilInstance final : public IMaskInstance {
 public:
  explicit StencilInstance(std::shared_ptr<ComplexMaskMaterial> material) : _material(std::move(material)) {}

  const ComplexMaskMaterial& Material() const { return *_material; }
  void UpdateMesh(const std::vector<Vector3>& vertices);
  void Disable();
  void Dispose();

  PropertyBlock GetMaterialPropertyBlock(const Color& color) const override;
  Vector4 GetDimensions() const override { return {}; }
  int GetInternalHash() const override;
  bool IsStencil() const override { return true; }
  int StencilRef() const override;
  void Enable() override;

 private:
  const std::shared_ptr<ComplexMaskMaterial> _material;
};

// The rectangle of a mask, as the page placed it last.
class Mask {
 public:
  explicit Mask(const UpdateMaskCommand& command);

  int InternalHash() const { return _internalHash; }
  Vector4 GetMaskDimension() const;

 private:
  Vector3 _position;
  Vector3 _scale;
  Rectangle _area;
  int _internalHash = 0;
};

// A mask that is a rectangle. Until the page has placed it, it clips nothing.
class MaskInstance final : public IMaskInstance {
 public:
  explicit MaskInstance(std::shared_ptr<MaskMaterial> material) : Material(std::move(material)) {}

  std::shared_ptr<MaskMaterial> Material;
  std::optional<Mask> Shape;

  Vector4 GetDimensions() const override { return Shape ? Shape->GetMaskDimension() : kWholeView; }
  int GetInternalHash() const override { return Shape ? Shape->InternalHash() : -1; }
};

// The rectangles that clip an element together.
class MaskInstanceGroup final : public IMaskInstance {
 public:
  explicit MaskInstanceGroup(std::vector<std::shared_ptr<MaskInstance>> members) : _members(std::move(members)) {}

  Vector4 GetDimensions() const override;  // what is common to all of them
  int GetInternalHash() const override;

 private:
  const std::vector<std::shared_ptr<MaskInstance>> _members;
};

}  // namespace qs::script_rendering
