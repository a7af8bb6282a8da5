/*
 * Draws a text as one mesh of character quads, with a submesh and a material for each texture in
 * use. Update compares the command with the last one: a new look rebuilds the mesh, a mere move
 * only places it again, and a command without changes ends early. Mask and colour are set last,
 * after any rebuild of the mesh.
 */
#include "client/features/script_rendering/objects/text_2d.h"

#include <algorithm>

#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/materials/texture_material.h"
#include "client/features/script_rendering/objects/mask_manager.h"

namespace qs::script_rendering {
namespace {

constexpr int kTextSleepsAfterFrames = 60;
constexpr int kVerticesSent = 6;  // for each character, of which the first three are used

bool HasMoved(Vector3 from, Vector3 to) {
  // This is the square of about 0.00001; shorter moves are ignored, and no square root is needed.
  constexpr float kLeastSquare = 9.99999944e-11f;
  const Vector3 way = to - from;
  return Dot(way, way) >= kLeastSquare;
}

// Games with an old manifest expect colours that are 255 times as bright, which shows as full colours.
Color GetRGBAColor(std::uint32_t color) {
  const bool isOldGame = TessalineNativeFactory::Settings().ManifestVersion.Major < 2;
  // Red is in the highest byte: in a newer game 0xFF8000FF gives 1, about 0.5, 0 and 1.
  const auto channel = [&](int shift) { return static_cast<float>(color >> shift & 255) / (isOldGame ? 1 : 255); };
  return {channel(24), channel(16), channel(8), channel(0)};
}

}  // namespace

Text2d::Text2d() : BasePoolable(kTextSleepsAfterFrames) {}

void Text2d::Assign(const Text2dCommand& command, GameObject& root) {
  Id = command.ElementId;
  // An element from the pool may still hold the values of an earlier text, so its first update
  // must not rely on the comparisons.
  _hasUpdatedOnce = false;
  if (GameObject* object = EngineRef()) object->SetName("Text2d");
  SetRoot(root);
}

// Does only the work that has changed since the last command.
void Text2d::Update(const Text2dCommand& command) {
  GameObject* const object = EngineRef();
  if (!object) return;
  _updatedThisFrame = true;
  _inactiveCount = 0;
  object->SetActive(true);

  bool isNew = command.Dirty || !_hasUpdatedOnce;
  const bool hasMoved = HasMoved(_cachedPosition, command.Position) || HasMoved(_cachedScale, command.Scale);
  // The comparisons have to run before the caches below are overwritten.
  bool looksDifferent = _cachedColor != command.TextColor || _textMaskInfo != command.TextMaskInfo;
  _cachedPosition = command.Position;
  _cachedScale = command.Scale;
  _cachedColor = command.TextColor;
  _textMaskInfo = command.TextMaskInfo;
  if (_activeMaskInstance.expired()) looksDifferent |= _hasMask || FindMask();  // the mask was unloaded, or loaded late
  if (NeedToRelayout(command.Transforms())) {
    HandleComplexTransform(command.Transforms());
    isNew = true;
  }
  if (!isNew && !hasMoved && !looksDifferent) return;

  if (isNew || looksDifferent) UpdateMesh(command);
  if (isNew || hasMoved) PlaceBy(command);
  SetMaskAndColors();
  _hasUpdatedOnce = true;
}

void Text2d::PlaceBy(const Text2dCommand& command) {
  const TransformCommand* transforms = command.Transforms();
  if (!transforms) {
    const Vector3 position = command.Position;
    return Place({position.X, -position.Y, position.Z}, command.Rotation, command.Scale);
  }
  ApplyTransforms(*transforms);
  const float scale = transforms->ScaleY;  // in both directions
  // A width of 200 at scale 0.5 becomes 100, so left is -100 for alignment 2, -50 for 1 and 0
  // otherwise. At scale 1 the vertical shift is 0.
  const float width = transforms->Width * scale;
  const float left = transforms->Alignment == 2 ? -width : transforms->Alignment == 1 ? -0.5f * width : 0;
  Place({left, (1 - scale) * (transforms->Height - 16) * 0.25f, transforms->ZOverride}, {}, {scale, scale, 1});
}

bool Text2d::FindMaterials(const Text2dCommand& command) {
  // A texture's place in this list is also the index of its material and its submesh, so all three
  // must keep the same order.
  _textures.clear();
  for (const std::uint32_t each : command.CharacterTextureHashes) {
    if (each != 0 && std::ranges::find(_textures, each) == _textures.end()) _textures.push_back(each);
  }

  const auto mask = FindMask();
  const MaterialsFactory* factory = MaterialsFactory::Instance();
  _materials.clear();
  for (const std::uint32_t each : _textures) {
    const auto texture = factory ? factory->GetTextureMaterial(each) : nullptr;
    // One missing texture stops the rebuild before the mesh is touched, so the previous mesh
    // stays.
    if (!texture) return false;
    auto material = mask && mask->IsStencil() ? texture->GetMaterialWithStencilRef(mask->StencilRef()) : nullptr;
    _materials.push_back(material ? std::move(material) : texture->EngineTextureMaterial());
  }
  return true;
}

void Text2d::UpdateMesh(const Text2dCommand& command) {
  if (!_meshRenderer || !FindMaterials(command)) return;
  // The shortest list decides, so that nothing is read past its end: 3 hashes with 12 positions
  // give 2 characters.
  const std::size_t count =
      std::min({command.CharacterTextureHashes.size(), command.CharacterPositions.size() / kVerticesSent,
                command.CharacterUVs.size() / kVerticesSent});
  _mesh->Vertices.clear();
  _mesh->Uvs[0].clear();
  // One submesh remains even if no character is visible.
  _mesh->SubMeshes.resize(std::max<std::size_t>(_textures.size(), 1));
  for (auto& each : _mesh->SubMeshes) each.clear();

  for (std::size_t i = 0; i < count; ++i) {
    const std::uint32_t texture = command.CharacterTextureHashes[i];
    if (texture == 0) continue;  // the character is invisible
    const Vector2* at = &command.CharacterPositions[i * kVerticesSent];
    const Vector2* uv = &command.CharacterUVs[i * kVerticesSent];
    const int first = static_cast<int>(_mesh->Vertices.size());
    // Point 0 gives left and top, point 1 the right and point 2 the bottom. From (0, 0), (8, 0)
    // and (0, 16) the quad spans x 0 to 8 and y 0 to -16.
    _mesh->Vertices.insert(_mesh->Vertices.end(),
                           {{at[0].X, -at[0].Y}, {at[1].X, -at[0].Y}, {at[0].X, -at[2].Y}, {at[1].X, -at[2].Y}});
    _mesh->Uvs[0].insert(_mesh->Uvs[0].end(),
                         {{uv[0].X, uv[0].Y}, {uv[1].X, uv[0].Y}, {uv[0].X, uv[2].Y}, {uv[1].X, uv[2].Y}});
    // The search cannot fail, as FindMaterials has collected each non-zero hash of this command.
    auto& triangles = _mesh->SubMeshes[std::ranges::find(_textures, texture) - _textures.begin()];
    triangles.insert(triangles.end(), {first, first + 1, first + 2, first + 2, first + 1, first + 3});
  }
  ClipBy(nullptr);
  _meshRenderer->SetMaterials(_materials);
  _materials.clear();
}

std::shared_ptr<IMaskInstance> Text2d::FindMask() {
  MaskManager* masks = MaskManager::Instance();
  return masks ? masks->GetMaskInstance(_textMaskInfo) : nullptr;
}

void Text2d::SetMaskAndColors() {
  const auto mask = FindMask();
  _activeMaskInstance = mask;
  _hasMask = mask != nullptr;
  // A genuine mask that is not loaded leaves the colour unset as well. The weak pointer is then
  // empty, so later updates look for the mask again. Unmasked text gets the null instance and goes
  // on.
  if (!mask) return;
  ClipBy(mask.get());
  SetColor(GetRGBAColor(_cachedColor));
}

void Text2d::CheckMaskUpdates() {
  if (!_updatedThisFrame) SetMaskAndColors();
}

}  // namespace qs::script_rendering
