/*
 * Holds the masks that clip sprites and texts, and finds the right one for a root element, bank
 * and bit plane. Stencils are built from manifest vertices, or announced by LoadMask and built
 * when a mask command first brings their shape; rectangles come from LoadMask and get their shape
 * from UpdateMask. A lookup tries the stencils first, then a group of rectangles that is cached
 * once built. The manager owns the instances, while sprites and texts hold them weakly and ask
 * again after they expire.
 */
#include "client/features/script_rendering/objects/mask_manager.h"

#include <algorithm>
#include <array>
#include <map>

#include "base/log/log.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/materials/mask_material.h"
#include "client/features/script_rendering/materials/template_texture_store.h"
#include "client/features/script_rendering/objects/impl/mask_instances.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"

namespace qs::script_rendering {
namespace {

// The manifest must give more floats than this: 18 are refused, 19 are enough.
constexpr std::size_t kMinFloatsForComplexMask = 18;
constexpr int kStencilBits = 8;

bool HasBank(const std::vector<std::uint32_t>& banks, std::uint32_t bank) {
  return std::ranges::find(banks, bank) != banks.end();
}

// Announces a stencil mask whose shape comes later, with a mask command.
struct SkeletonStencilInstance {
  std::uint32_t BitPlane;
  std::uint32_t Hash;
  std::uint32_t RootElementId;
  std::uint32_t Bank;
};

}  // namespace

struct MaskManager::State {
  std::shared_ptr<NullMaskInstance> NullInstance = std::make_shared<NullMaskInstance>();
  std::vector<std::shared_ptr<StencilInstance>> Stencils;
  std::vector<SkeletonStencilInstance> SkeletonStencils;
  std::vector<std::shared_ptr<MaskInstance>> Rectangles;
  // By root element, bank and bit plane. Masks that are announced later do not join a group.
  std::map<std::array<std::uint32_t, 3>, std::shared_ptr<MaskInstanceGroup>> Groups;
};

MaskManager::MaskManager() : _state(std::make_unique<State>()) {}
MaskManager::~MaskManager() = default;

void MaskManager::OnCreated() { Register(); }

// The two empty answers differ. Without a genuine mask the caller gets the null instance; a
// genuine mask that nothing matches gives a null pointer, and sprites and texts then ask again
// later.
std::shared_ptr<IMaskInstance> MaskManager::GetMaskInstance(const MaskInfo& info) {
  if (!info.IsGenuineMask()) return _state->NullInstance;
  return GetMaskInstanceForBankAndBitPlane(info.MaskRootId, info.MaskBank, info.MaskBits);
}

std::shared_ptr<IMaskInstance> MaskManager::GetMaskInstanceForBankAndBitPlane(std::uint32_t rootId, std::uint32_t bank,
                                                                              std::uint32_t bitPlane) {
  for (const auto& each : _state->Stencils) {
    const ComplexMaskMaterial& material = each->Material();
    // A stencil must match the bit plane exactly, whereas a rectangle below needs only one bit in
    // common.
    if (material.RootElementId == rootId && material.BitPlane == bitPlane && HasBank(material.Banks, bank)) return each;
  }
  const std::array selection{rootId, bank, bitPlane};
  const auto known = _state->Groups.find(selection);
  if (known != _state->Groups.end()) return known->second;

  // A request for bit plane 6 gathers the rectangles of planes 2 and 4, since both share a bit
  // with it.
  std::vector<std::shared_ptr<MaskInstance>> members;
  for (const auto& each : _state->Rectangles) {
    const MaskMaterial& material = *each->Material;
    if (material.RootElementId == rootId && (material.BitPlane & bitPlane) != 0 && HasBank(material.Banks, bank)) {
      members.push_back(each);
    }
  }
  // An empty result is not stored, so rectangles that load later can still form this group.
  if (members.empty()) return nullptr;
  return _state->Groups[selection] = std::make_shared<MaskInstanceGroup>(std::move(members));
}

PropertyBlock MaskManager::GetPropertyBlock(MaskInfo& info, const Color& color) {
  const auto mask = GetMaskInstanceForBankAndBitPlane(info.MaskRootId, info.MaskBank, info.MaskBits);
  if (!mask) {
    Log::Error(this, "Failed to construct material properties block for bank {0} & bitplane = {1}", info.MaskBank,
               info.MaskBits);
    return GetNullMaskProperties(color);
  }
  info.InternalHash = mask->GetInternalHash();
  return mask->GetMaterialPropertyBlock(color);
}

PropertyBlock MaskManager::GetNullMaskProperties(const Color& color) const {
  return _state->NullInstance->GetMaterialPropertyBlock(color);
}

// Plane 4 has one bit and is not composite; 6 has two and is, and so is 0, which has none.
bool MaskManager::IsCompositeMask(std::uint32_t bitPlane) { return !std::has_single_bit(bitPlane); }

void MaskManager::StartFrame() {
  if (!TessalineNativeFactory::Settings().NewMaskingSupport) return;
  for (const auto& each : _state->Stencils) each->Disable();
}

void MaskManager::UpdateMask(const UpdateMaskCommand& command) {
  // Only the hash is compared, and an unknown one is ignored. The instance stays the same object,
  // so groups that hold it see the new shape.
  const auto found = std::ranges::find(_state->Rectangles, command.MaterialHash,
                                       [](const auto& each) { return each->Material->Hash; });
  if (found != _state->Rectangles.end()) (*found)->Shape = Mask(command);
}

void MaskManager::UpdateMask(const UpdateMaskExCommand& command) {
  const auto isMeant = [&](const std::shared_ptr<StencilInstance>& each) {
    const ComplexMaskMaterial& material = each->Material();
    // Stencils from the manifest are created with hash 0, so for them the element alone decides.
    return material.RootElementId == command.ElementId && (material.Hash == 0 || material.Hash == command.Hash);
  };
  const auto found = std::ranges::find_if(_state->Stencils, isMeant);
  if (found != _state->Stencils.end()) return (*found)->UpdateMesh(command.Vertices);

  const auto announced = std::ranges::find_if(_state->SkeletonStencils, [&](const SkeletonStencilInstance& each) {
    return each.Hash == command.Hash && each.RootElementId == command.ElementId;
  });
  if (announced == _state->SkeletonStencils.end()) {
    Log::Error(this, "Could not find skeleton mask matching {0} & {1}", command.Hash, command.ElementId);
    return;
  }
  // The announcement stays in its list, so the stencil can be built again after it was unloaded.
  CreateComplexMask(command.FVertices, command.ElementId, command.Hash, announced->Bank, announced->BitPlane);
}

// Records the material both as an announced stencil and as a rectangle, since either kind of mask
// command may follow. It needs at least one bank, or at() throws.
void MaskManager::LoadMask(std::shared_ptr<MaskMaterial> material) {
  const std::uint32_t hash = material->Hash, root = material->RootElementId, bank = material->Banks.at(0);
  const auto isAnnounced = [&](const SkeletonStencilInstance& each) {
    return each.RootElementId == root && each.Hash == hash;
  };
  if (std::ranges::none_of(_state->SkeletonStencils, isAnnounced)) {
    _state->SkeletonStencils.push_back({material->BitPlane, hash, root, bank});
  }

  for (const auto& each : _state->Rectangles) {
    const MaskMaterial& old = *each->Material;
    // A material for a place that is already taken goes into the existing instance, so groups that
    // hold it follow along. The next loop then finds the hash and returns before a second instance
    // is made.
    if (old.BitPlane == material->BitPlane && old.RootElementId == root && HasBank(old.Banks, bank)) {
      each->Material = material;
      break;
    }
  }
  for (const auto& each : _state->Rectangles) {
    if (each->Material->Hash == hash && each->Material->RootElementId == root) return each->Material->AddBank(bank);
  }
  _state->Rectangles.push_back(std::make_shared<MaskInstance>(std::move(material)));
}

bool MaskManager::CreateComplexMask(const Json& manifestEntry, std::uint32_t& hash) {
  const auto read = [&](const char* key, const char* otherKey) {
    const Json& value = manifestEntry[key];
    return HashOf(value.IsNull() ? manifestEntry[otherKey] : value);
  };
  hash = HashOf(manifestEntry["HashAssetId"]);
  const auto vertices = ToFloatArray(manifestEntry["ModelVertices"]);
  if (vertices.size() <= kMinFloatsForComplexMask) return false;
  // The asset's hash takes the place of the root element here, which is why UnloadComplexMask
  // compares its argument with RootElementId.
  CreateComplexMask(vertices, hash, 0, read("bank", "Bank"), read("bitPlane", "BitPlane"));
  return true;
}

// The references start again after the eighth mask, so masks that live at the same time can share one.
void MaskManager::CreateComplexMask(std::span<const float> vertices, std::uint32_t rootElementId, std::uint32_t hash,
                                    std::uint32_t bank, std::uint32_t bitPlane) {
  const TessalineObjects* objects = TessalineObjects::Instance();
  GameObject* root = objects ? objects->MaskRoot() : nullptr;
  if (!root) return;
  // The remainder is taken before the shift: three existing stencils give 1 << 3 = 8, seven give
  // 128 and eight give 1 again.
  const int stencilRef = 1 << _state->Stencils.size() % kStencilBits;
  _state->Stencils.push_back(std::make_shared<StencilInstance>(ComplexMaskMaterial::Create(
      vertices, hash, rootElementId, bank, bitPlane, *root, *TemplateTextureStore::Get().Stencil_Writer, stencilRef)));
}

void MaskManager::UnloadComplexMask(std::uint32_t hash) {
  std::erase_if(_state->Stencils, [&](const std::shared_ptr<StencilInstance>& each) {
    if (each->Material().RootElementId != hash) return false;
    each->Dispose();
    return true;
  });
}

// Stencils are disposed while the list still holds them. The fresh state also has a new null
// instance, so weak pointers to the old one expire and their holders look again. A fast reload
// passes true, which keeps the manager reachable through Instance().
void MaskManager::CleanUp(bool staysRegistered) {
  for (const auto& each : _state->Stencils) each->Dispose();
  *_state = {};
  if (!staysRegistered) Unregister();
}

}  // namespace qs::script_rendering
