/*
 * Draws one textured rectangle from sprite commands. Assign stores the basics and Update builds
 * the mesh if it is still empty; each Update then settles the mask, the picture and the place in
 * that order, because the material depends on the mask and the mirroring on the texture. The
 * picture is a plain texture, a frame of an image sequence or a video. A sprite whose texture is
 * missing stays hidden and looks for it again with each command.
 */
#include "client/features/script_rendering/objects/sprite_2d.h"

#include <utility>

#include "base/log/log.h"
#include "client/features/script_rendering/materials/image_sequence.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/materials/template_texture_store.h"
#include "client/features/script_rendering/materials/texture_material.h"
#include "client/features/script_rendering/materials/video_texture_material.h"
#include "client/features/script_rendering/media/video_manager.h"
#include "client/features/script_rendering/objects/mask_manager.h"

namespace qs::script_rendering {
namespace {

constexpr int kSpriteSleepsAfterFrames = 300;
// The game's textures start with their top row.
constexpr Rectangle kFullFrameUVs{0, 0, 1, 1};
// Turns the picture upside down: the bottom corners get v 0 and the top corners v 1.
constexpr Rectangle kFullFrameUVsFlipped{0, 1, 1, -1};

int StencilRefOf(const IMaskInstance* mask) { return mask && mask->IsStencil() ? mask->StencilRef() : 0; }

}  // namespace

Sprite2d::Sprite2d() : BasePoolable(kSpriteSleepsAfterFrames) {}

void Sprite2d::Assign(const Sprite2dCommand& command, GameObject& root) {
  Id = command.ElementId;
  _textureHash = command.Hash;
  _size = {command.Width, command.Height};
  _uvs = command.UVs;
  if (GameObject* object = EngineRef()) object->SetName("Sprite2d");
  SetRoot(root);
}

void Sprite2d::Update(const Sprite2dCommand& command) {
  GameObject* const object = EngineRef();
  if (!object) return;
  _inactiveCount = 0;
  _updatedThisFrame = true;
  if (NeedToRelayout(command.Transforms())) HandleComplexTransform(command.Transforms());
  if (_mesh->Vertices.empty()) PrepareToRender();
  _spriteMaskInfo = command.SpriteMaskInfo;
  HandleMaskingUpdates(command.Opacity);

  bool isVisible = command.Opacity > 0;
  if (command.Animate) {
    // Animate stands first in the expression so that a fully transparent sprite still advances its
    // frame.
    isVisible = Animate(command) && isVisible;
  } else if (command.Dirty) {
    ApplyUVs(command.UVs);
  }
  // HandleMaskingUpdates may have returned early or had no texture to apply, so a texture that
  // turns up now is put on the renderer here.
  if (_awaitingTexture || command.DynamicSwitched) {
    _textureHash = command.Hash;
    if (FindTexture()) ApplyMaterial(_activeMaskInstance.lock().get());
  }
  if (_currentTextureMaterial && _currentTextureMaterial->OverrideUVs) ApplyUVs(kFullFrameUVs);
  PlaceBy(command);
  object->SetActive(isVisible && !_awaitingTexture);
}

void Sprite2d::PrepareToRender() {
  const float right = _size.X / 2, top = _size.Y / 2;
  // The corners are bottom left, bottom right, top left and top right: 100 by 40 gives x of -50
  // and 50, y of -20 and 20. ApplyUVs relies on this order, and both triangles run clockwise.
  _mesh->Vertices = {{-right, -top}, {right, -top}, {-right, top}, {right, top}};
  _mesh->Triangles() = {0, 2, 1, 2, 3, 1};
  ApplyUVs(_uvs);
  _currentTextureMaterial = nullptr;
  _awaitingTexture = !FindTexture();
}

bool Sprite2d::FindTexture() {
  const MaterialsFactory* factory = MaterialsFactory::Instance();
  const auto found = factory ? factory->GetTextureMaterial(_textureHash) : nullptr;
  if (!found) return false;
  _currentTextureMaterial = found;
  _awaitingTexture = false;
  return true;
}

void Sprite2d::ApplyUVs(const Rectangle& area) {
  // Here v grows downwards, so the bottom corners take YMax: an area from v 0.5 to 1 gives 1 at
  // the bottom and 0.5 at the top.
  _mesh->Uvs[0].assign({{area.X, area.YMax()}, {area.XMax(), area.YMax()}, {area.X, area.Y}, {area.XMax(), area.Y}});
}

void Sprite2d::SetMaterial(std::shared_ptr<Material> material) {
  if (_meshRenderer) _meshRenderer->SetMaterial(std::move(material));
}

// The game gives the top left corner, with y growing downwards.
void Sprite2d::PlaceBy(const Sprite2dCommand& command) {
  const Vector2 half = _size / 2;
  if (const TransformCommand* transforms = command.Transforms()) {
    ApplyTransforms(*transforms);
    return Place({half.X, -half.Y, transforms->ZOverride}, {}, {1, 1, 1});
  }
  Vector3 scale = command.Scale;
  // A sprite of 100 by 40 at (10, 20) with scale 2 has its centre at (110, -60). The mirroring
  // comes afterwards, as a negative scale would put the centre on the other side of the corner.
  const Vector3 center{command.X + half.X * scale.X, -command.Y - half.Y * scale.Y, command.Z * scale.Z};
  if (_currentTextureMaterial && _currentTextureMaterial->XFlipped) scale.X = -scale.X;
  if (_currentTextureMaterial && _currentTextureMaterial->YFlipped) scale.Y = -scale.Y;
  Place(center, command.Rotation, scale);
}

void Sprite2d::HandleMaskingUpdates(float opacity) {
  auto mask = _activeMaskInstance.lock();
  bool hasChanged = opacity != _cachedOpacity;
  // Without a live mask the lookup is repeated on each call, which picks up masks that load late.
  if (!mask || _spriteMaskInfo != _cachedMaskInfo) {
    MaskManager* masks = MaskManager::Instance();
    mask = masks ? masks->GetMaskInstance(_spriteMaskInfo) : nullptr;
    _activeMaskInstance = mask;
    hasChanged = true;
  }
  _spriteMaskInfo.InternalHash = mask ? mask->GetInternalHash() : 0;
  // The mask itself can change while info and opacity stay the same; a different internal hash is
  // then enough to go on.
  if (!hasChanged && _spriteMaskInfo.InternalHash == _cachedMaskInfo.InternalHash) return;
  _cachedMaskInfo = _spriteMaskInfo;
  // ApplyMaterial reads the cached opacity, so it has to be stored first.
  _cachedOpacity = opacity;

  // A video changes its stencil through the video manager and a sequence keeps the material of its
  // frame, so only a plain texture is chosen anew.
  if (_currentVideoTextureMaterial) {
    MoveVideoToStencil(StencilRefOf(mask.get()));
  } else if (!_currentImageSequenceMaterial) {
    ApplyMaterial(mask.get());
  }
  ClipBy(mask.get());
  SetColor(Color().WithAlpha(opacity));
}

void Sprite2d::MoveVideoToStencil(int stencilRef) {
  VideoManager* videos = VideoManager::Instance();
  // The new reference is recorded before the move, so the same one is not asked for twice in a
  // row.
  if (!videos || std::exchange(_videoStencilRef, stencilRef) == stencilRef) return;
  if (auto moved = videos->MoveToStencil(Id, stencilRef)) {
    SetMaterial(std::move(moved));
    ApplyUVs(kFullFrameUVs);
  }
}

void Sprite2d::ApplyMaterial(const IMaskInstance* mask) {
  if (!_currentTextureMaterial) return;
  if (mask && mask->IsStencil()) {
    if (auto material = _currentTextureMaterial->GetMaterialWithStencilRef(mask->StencilRef())) {
      return SetMaterial(std::move(material));
    }
  }
  // The null instance counts as a mask here. The plain material needs no instance at all, no
  // genuine mask in the info and an opacity of exactly 1.
  const bool isPlain = !mask && !_spriteMaskInfo.IsGenuineMask() && _cachedOpacity == 1;
  SetMaterial(isPlain ? _currentTextureMaterial->EngineTextureMaterial()
                      : _currentTextureMaterial->EngineClippableTextureMaterial());
}

void Sprite2d::CheckMaskUpdates() {
  if (!_updatedThisFrame) HandleMaskingUpdates(_cachedOpacity);
}

void Sprite2d::ForceMaskingRebuild() {
  if (const auto mask = _activeMaskInstance.lock()) ClipBy(mask.get());
}

// Returns false if the frame cannot be shown, which hides the sprite. The hash is tried as an
// image sequence first and then as a video.
bool Sprite2d::Animate(const Sprite2dCommand& command) {
  const MaterialsFactory* factory = MaterialsFactory::Instance();
  if (!factory) return true;
  if (!_currentImageSequenceMaterial || _currentImageSequenceMaterial->Hash != command.Hash) {
    if (const auto& found = factory->GetImageSequence(command.Hash)) {
      // This clears the sequence as well as the video, so it must come before the assignment.
      UnregisterVideoTexture();
      _currentImageSequenceMaterial = found;
      _currentFrame.reset();
    } else {
      ShowVideoFrame(command);
      return true;
    }
  }
  // A sequence brings its own textures, so Update must not go on to look for one under the
  // sequence's hash.
  _awaitingTexture = false;
  return ShowSequenceFrame(command.Frame);
}

// While the frame's texture is missing, each update looks for it again.
bool Sprite2d::ShowSequenceFrame(std::uint32_t frame) {
  const bool isNew = _currentFrame != frame;
  if (!isNew && !_isFrameMissing) return true;
  _currentFrame = frame;
  _isFrameMissing = true;

  const ImageSequence& sequence = *_currentImageSequenceMaterial;
  // A frame past the end of either list stays marked as missing and hides the sprite.
  if (frame >= sequence.Sequence.size() || frame >= sequence.SequenceRects.size()) return false;
  const std::uint32_t hash = sequence.Sequence[frame];
  const auto& texture = MaterialsFactory::Instance()->GetTextureMaterial(hash);
  if (!texture) {
    // Later tries for the same frame stay silent.
    if (isNew) Log::Warn(this, "Imagesequence, Cannot find texture id {0} for sprite {1}", hash, Id);
    return false;
  }
  _isFrameMissing = false;
  ApplyUVs(sequence.SequenceRects[frame]);
  SetMaterial(texture->EngineTextureMaterial());
  return true;
}

void Sprite2d::ShowVideoFrame(const Sprite2dCommand& command) {
  VideoManager* videos = VideoManager::Instance();
  if (!videos) return;
  const bool isNew = !_currentVideoTextureMaterial || _currentVideoTextureMaterial->Hash() != command.Hash;
  if (isNew) {
    UnregisterVideoTexture();
    _currentVideoTextureMaterial = MaterialsFactory::Instance()->GetVideoTexture(command.Hash);
  }
  if (!_currentVideoTextureMaterial) return;

  const int frame = static_cast<int>(_currentVideoTextureMaterial->FrameOf(command.Frame));
  const int stencilRef = StencilRefOf(_activeMaskInstance.lock().get());
  if (isNew) {
    const auto pack = videos->CreateMaterialAndTexturePackForMaterialHash(command.Hash, Id, frame, stencilRef);
    if (pack) BindNewTexturePack(*pack);
  }
  videos->SetFrame(Id, frame, command.Hash, Self(this), stencilRef);
  _awaitingTexture = false;
}

void Sprite2d::UnregisterVideoTexture() {
  VideoManager* videos = _currentVideoTextureMaterial ? VideoManager::Instance() : nullptr;
  if (videos) videos->UnregisterVideoRecord(Id);
  _currentVideoTextureMaterial = nullptr;
  _currentImageSequenceMaterial = nullptr;
}

void Sprite2d::BindNewTexturePack(const MaterialAndTexturePack& pack) {
  // With the reference recorded, MoveVideoToStencil does nothing until the mask asks for another
  // one.
  _videoStencilRef = pack.StencilRef;
  SetMaterial(pack.Material);
  ApplyUVs(kFullFrameUVs);
}

void Sprite2d::ShowExternalVideo() {
  ApplyUVs(kFullFrameUVsFlipped);
  SetMaterial(TemplateTextureStore::Get().AlphaSingleTexture_NoStencil);
}

void Sprite2d::ReleaseInternals() {
  BasePoolable::ReleaseInternals();
  UnregisterVideoTexture();
  _currentTextureMaterial = nullptr;
}

}  // namespace qs::script_rendering
