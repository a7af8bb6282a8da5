#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/layer_part.h"
#include "engine/graphics/shader_values.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

struct MaskMaterial;

// What clips an element.
class IMaskInstance {
 public:
  virtual ~IMaskInstance() = default;

  // The renderer's values for drawing in that colour.
  virtual PropertyBlock GetMaterialPropertyBlock(const Color& color) = 0;
  // Left, right, bottom and top, in viewport units.
  virtual Vector4 GetDimensions() const = 0;
  // Changes with the shape.
  virtual int GetInternalHash() const = 0;
  virtual bool IsStencil() const { return false; }
  // Throws NotImplementedException if this is no stencil mask.
  virtual int StencilRef() const;
  // Lets a stencil mask draw itself in this frame.
  virtual void Enable() {}
};

// The masks that the page has announced.
class MaskManager final : public LayerPart<MaskManager> {
 public:
  MaskManager();
  ~MaskManager() override;

  // Null if the element asks for a mask that does not exist (yet).
  std::shared_ptr<IMaskInstance> GetMaskInstance(const MaskInfo& info);
  void StartFrame();
  void UpdateMask(const UpdateMaskCommand& command);
  void UpdateMask(const UpdateMaskExCommand& command);

  void LoadMask(std::shared_ptr<MaskMaterial> material);
  // From an entry of a native manifest. Returns false if it has too few vertices for a mask.
  bool CreateComplexMask(const Json& manifestEntry, std::uint32_t& hash);
  void UnloadComplexMask(std::uint32_t hash);

  // Forgets all masks. The manager stays registered if the game goes on with a new page.
  void CleanUp(bool staysRegistered = false);

 private:
  void OnCreated() override;

  struct State;
  std::unique_ptr<State> _state;
};

}  // namespace qs::script_rendering
