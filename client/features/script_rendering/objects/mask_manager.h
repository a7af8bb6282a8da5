#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/layer_part.h"
#include "engine/graphics/shader_values.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

class StencilInstance;
struct MaskMaterial;

// What clips an element.
class IMaskInstance {
 public:
  static constexpr Vector4 kWholeView{0, 1, 0, 1};

  virtual ~IMaskInstance() = default;

  // The renderer's values for drawing in that colour.
  virtual PropertyBlock GetMaterialPropertyBlock(const Color& color) const;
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

// The masks that the page has announced. A mask is a rectangle, which the page moves, or a stencil of any shape.
class MaskManager final : public LayerPart<MaskManager> {
 public:
  MaskManager();
  ~MaskManager() override;

  // Null if the element asks for a mask that does not exist (yet).
  std::shared_ptr<IMaskInstance> GetMaskInstance(const MaskInfo& info);
  std::shared_ptr<IMaskInstance> GetMaskInstanceForBankAndBitPlane(std::uint32_t rootId, std::uint32_t bank,
                                                                   std::uint32_t bitPlane);
  // The renderer's values for an element of that colour. Stores the mask's hash in the info.
  PropertyBlock GetPropertyBlock(MaskInfo& info, const Color& color);
  PropertyBlock GetNullMaskProperties(const Color& color) const;
  // Whether the bits select several masks.
  static bool IsCompositeMask(std::uint32_t bitPlane);

  // Before a frame is drawn: stencil masks are hidden until something uses them.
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

  void CreateComplexMask(std::span<const float> vertices, std::uint32_t rootElementId, std::uint32_t hash,
                         std::uint32_t bank, std::uint32_t bitPlane);

  struct State;
  std::unique_ptr<State> _state;
};

}  // namespace qs::script_rendering
