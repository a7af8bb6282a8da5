/*
 * Turns the commands of each frame into live sprites and texts, which are kept by element id. Init
 * creates the roots and pools, BeginFrame deals with elements that the page has stopped sending,
 * the Process methods create or update elements, and EndFrame tells the videos. A removed element
 * goes back to its pool, or is disposed if the pool is full. A fast reload drops the masks at once
 * but keeps the elements until the next BeginFrame, and it needs another Init for the missing
 * roots.
 */
#include "client/features/script_rendering/objects/tessaline_objects.h"

#include <optional>
#include <unordered_map>
#include <utility>

#include "client/features/script_rendering/files/skins_controller.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "client/features/script_rendering/media/video_manager.h"
#include "client/features/script_rendering/objects/factory_pool.h"
#include "client/features/script_rendering/objects/mask_manager.h"
#include "client/features/script_rendering/objects/sprite_2d.h"
#include "client/features/script_rendering/objects/tessaline_camera.h"
#include "client/features/script_rendering/objects/text_2d.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {
namespace {

constexpr int kSpritePoolSize = 128;
constexpr int kTextPoolSize = 16;

void Park(BasePoolable& element, GameObject* poolRoot) {
  GameObject* object = element.EngineRef();
  if (object && poolRoot) object->SetParent(poolRoot, Placement::Local);
}

// The elements of one kind, and the pool that they come from.
template <class T>
struct Elements {
  std::unordered_map<std::uint32_t, std::shared_ptr<T>> ById;
  std::optional<FactoryPool<T>> Pool;  // empty until the game starts

  std::shared_ptr<T> Find(std::uint32_t id) const {
    const auto found = ById.find(id);
    return found == ById.end() ? nullptr : found->second;
  }

  template <class Command>
  void Process(const Command& command, GameObject* root) {
    // Assign runs only for an element that has just come from the pool, Update for each command
    // that finds or gets an element. Without a pool, as before Init and after CleanUp, a command
    // for an unknown id is dropped.
    auto element = Find(command.ElementId);
    if (!element) {
      if (!Pool || !root) return;
      element = ById[command.ElementId] = Pool->Retrieve();
      element->Assign(command, *root);
    }
    element->Update(command);
  }

  // Returns false if there is no such element.
  bool Remove(std::uint32_t id, GameObject* poolRoot) {
    // This copy of the pointer keeps the element alive once the map has let go of it.
    const auto removed = Find(id);
    if (!removed) return false;
    ById.erase(id);
    if (!Pool || Pool->AtCapacity()) {
      removed->Dispose();
    } else {
      // The pool gets the element only after it sleeps and has moved to the pool's root. Its id is
      // free by then, so a later command for that id starts with Assign again.
      removed->Sleep();
      Park(*removed, poolRoot);
      Pool->Return(removed);
    }
    return true;
  }

  // Elements in use are not in the pool, so they have to be disposed here.
  void Dispose() {
    for (const auto& [id, each] : ById) each->Dispose();
    ById.clear();
  }
};

}  // namespace

struct TessalineObjects::State {
  Elements<Sprite2d> Sprites;
  Elements<Text2d> Texts;
  std::vector<std::uint32_t> Retired;  // kept for its memory

  Handle<GameObject> RootObject;
  Handle<GameObject> TextRoot;
  Handle<GameObject> SpriteRoot;
  Handle<GameObject> PoolRoot;
  Handle<GameObject> PellacorVideoRoot;
  Handle<GameObject> MaskRoot;

  Handle<TessalineSoundManager> SoundManager;
  Handle<GameObject> SoundRoot;  // destroyed by the sound manager
  bool IsFastReloadPending = false;
};

TessalineObjects::TessalineObjects() : _state(std::make_unique<State>()) {}
TessalineObjects::~TessalineObjects() = default;

void TessalineObjects::OnCreated() { Register(); }

void TessalineObjects::SetSoundManager(TessalineSoundManager* soundManager) { _state->SoundManager = soundManager; }

GameObject* TessalineObjects::MaskRoot() const { return _state->MaskRoot.Get(); }
GameObject* TessalineObjects::PellacorVideoRoot() const { return _state->PellacorVideoRoot.Get(); }

void TessalineObjects::Init() {
  SetUpRoots();
  // The closure copies the handle, so the roots must exist by now. Calling emplace replaces a pool
  // from an earlier Init.
  const auto park = [poolRoot = _state->PoolRoot](BasePoolable& element) { Park(element, poolRoot.Get()); };
  _state->Sprites.Pool.emplace(kSpritePoolSize, park, [](Sprite2d& sprite) { sprite.Dispose(); });
  _state->Texts.Pool.emplace(kTextPoolSize, park);
}

// After a lost page, only the roots of masks and sounds are missing.
void TessalineObjects::SetUpRoots() {
  State& state = *_state;
  Scene& scene = *Owner().GetScene();
  // The root and these children are made together, so one test covers them all.
  if (!state.RootObject) {
    GameObject& root = scene.Create("DestructionRoot");
    state.RootObject = &root;
    state.TextRoot = &root.AddChild("TextRoot");
    state.SpriteRoot = &root.AddChild("SpriteRoot");
    state.PoolRoot = &root.AddChild("PoolRoot");
    root.AddChild("SkeletonRoot");
    state.PellacorVideoRoot = &root.AddChild("PellacorVideoRoot");
    if (TessalineCamera* camera = TessalineCamera::Instance()) camera->RegisterRenderRoot(root);
  }
  if (!state.MaskRoot) state.MaskRoot = &state.RootObject->AddChild("MaskRoot");
  if (state.SoundManager) {
    if (!state.SoundRoot) state.SoundRoot = &scene.Create("PellacorSoundRoot");
    // The sound manager is initialised on each call, even if its root already exists.
    state.SoundManager->Init(*state.SoundRoot);
  }
}

void TessalineObjects::BeginFrame(bool diffRenderMode) {
  // This stands before the early return, so that a pending reload takes effect in diff mode too.
  if (std::exchange(_state->IsFastReloadPending, false)) DisposeElements();
  // In diff mode an element without a command is simply unchanged, so none is marked inactive.
  if (diffRenderMode) return;
  // The page sends everything that it wants to show.
  for (const auto& [id, sprite] : _state->Sprites.ById) sprite->SetInactive();
  for (const auto& [id, text] : _state->Texts.ById) {
    // Remove erases from the map that this loop walks, so the ids are collected first. For sprites
    // the result of SetInactive is not used, and they stay in their map.
    if (text->SetInactive()) _state->Retired.push_back(id);
  }
  for (const std::uint32_t id : _state->Retired) _state->Texts.Remove(id, _state->PoolRoot.Get());
  _state->Retired.clear();
}

void TessalineObjects::ProcessSoundCommand(const SoundCommand& command) {
  if (_state->SoundManager) _state->SoundManager->Process(command);
}

void TessalineObjects::ProcessRemoveList(const std::vector<std::uint32_t>& elementIds) {
  GameObject* const poolRoot = _state->PoolRoot.Get();
  for (const std::uint32_t id : elementIds) {
    // The texts are searched only if no sprite has the id.
    if (!_state->Sprites.Remove(id, poolRoot)) _state->Texts.Remove(id, poolRoot);
  }
}

void TessalineObjects::ProcessUpdateMaskCommand(const UpdateMaskCommand& command) {
  if (MaskManager* masks = MaskManager::Instance()) masks->UpdateMask(command);
}

void TessalineObjects::ProcessUpdateMaskExCommand(const UpdateMaskExCommand& command) {
  if (MaskManager* masks = MaskManager::Instance()) masks->UpdateMask(command);
}

void TessalineObjects::ProcessSpriteCommand(Sprite2dCommand& command) {
  const SkinsController* skins = SkinsController::Instance();
  // The override may rewrite the command, so it has to come before the sprite reads it.
  if (skins && skins->CurrentlyOverriding(command.Hash)) skins->ProvideOverride(command);
  _state->Sprites.Process(command, _state->SpriteRoot.Get());
}

void TessalineObjects::ProcessText2dCommand(const Text2dCommand& command) {
  _state->Texts.Process(command, _state->TextRoot.Get());
}

void TessalineObjects::EndFrame() {
  if (VideoManager* videos = VideoManager::Instance()) videos->NotifyEndFrame();
}

Sprite2d* TessalineObjects::FindSprite(std::uint32_t elementId) const { return _state->Sprites.Find(elementId).get(); }
Text2d* TessalineObjects::FindText(std::uint32_t elementId) const { return _state->Texts.Find(elementId).get(); }

std::shared_ptr<ITranformable> TessalineObjects::Find(std::uint32_t elementId, ObjectType type) const {
  if (type == ObjectType::Sprite) return _state->Sprites.Find(elementId);
  if (type == ObjectType::Text) return _state->Texts.Find(elementId);
  return nullptr;
}

void TessalineObjects::UnloadObjectsReferencingMaterialId(std::uint32_t hash) {
  // The same id may belong to a texture, a sound or a mask, so all three are handled. The sprites
  // are collected first because Remove changes the map.
  std::vector<std::uint32_t> users;
  for (const auto& [id, sprite] : _state->Sprites.ById) {
    if (sprite->TextureHash() == hash) users.push_back(id);
  }
  for (const std::uint32_t id : users) _state->Sprites.Remove(id, _state->PoolRoot.Get());
  if (_state->SoundManager) _state->SoundManager->HandleAudioClipUnload(hash);
  if (MaskManager* masks = MaskManager::Instance()) masks->UnloadComplexMask(hash);
}

void TessalineObjects::DynamicAssetSwitching() {
  for (const auto& [id, sprite] : _state->Sprites.ById) sprite->ForceUpdate();
}

// The camera calls this for any change of the screen's size, not just when the screen is turned.
void TessalineObjects::HandleScreenOrientationChange() {
  for (const auto& [id, sprite] : _state->Sprites.ById) sprite->ForceMaskingRebuild();
  for (const auto& [id, text] : _state->Texts.ById) text->ForceMaskingRebuild();
}

// The mask manager stays registered, but until Init has run again there is no mask root, and
// CreateComplexMask then creates no stencil.
void TessalineObjects::SetFastReloadPending() {
  if (MaskManager* masks = MaskManager::Instance()) masks->CleanUp(true);
  if (_state->MaskRoot) Destroy(*_state->MaskRoot);
  // The old objects still exist until the frame ends, so Init must not find them.
  _state->MaskRoot = nullptr;
  _state->SoundRoot = nullptr;
  _state->IsFastReloadPending = true;
}

void TessalineObjects::CleanUp() {
  // The pools go first and the root last, so the elements in use are disposed while their parents
  // still exist. With the pools gone, a late command cannot create a new element.
  if (_state->Sprites.Pool) _state->Sprites.Pool->Dispose();
  _state->Sprites.Pool.reset();
  _state->Texts.Pool.reset();
  DisposeElements();
  if (_state->RootObject) Destroy(*_state->RootObject);
  _state->RootObject = nullptr;
  _state->MaskRoot = nullptr;
  if (MaskManager* masks = MaskManager::Instance()) masks->CleanUp();
}

void TessalineObjects::DisposeElements() {
  _state->Sprites.Dispose();
  _state->Texts.Dispose();
}

}  // namespace qs::script_rendering
