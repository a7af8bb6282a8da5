/*
 * Each poolable owns an engine object with a renderer and a mesh, and may hang below a chain of
 * further objects, one for each transform. SetRoot has to come first, then HandleComplexTransform
 * builds or resets the chain, and ApplyTransforms fills it in. Scene objects are reached through
 * handles that are checked on use, because they can be destroyed independently of this class.
 */
#include "client/features/script_rendering/objects/base_poolable.h"

#include <algorithm>
#include <string>

#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/objects/mask_manager.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {
namespace {

// The page can ask for any number, but the engine walks nested objects recursively.
constexpr std::size_t kMostTransforms = 256;

// Layout and comparison both use this limited length. With the full length, a list of 300 would
// never equal its chain of 256 and would count as changed in every frame.
std::size_t LengthOf(const TransformCommand* transforms) {
  return transforms ? std::min(transforms->Transforms.size(), kMostTransforms) : 0;
}

void Apply(const TessalineTransform& transform, RectTransform& rect) {
  using Kind = TessalineTransform::Kind;
  // Sets only what the kind names and relies on HandleComplexTransform having made the rest
  // neutral. A type that matches no kind changes nothing.
  switch (static_cast<Kind>(transform.Type)) {
    case Kind::Translation:
    case Kind::Place:
      rect.SetLocalPosition(transform.Translation);
      break;
    case Kind::Rotation:
      rect.SetLocalRotation(transform.Rotation);
      break;
    case Kind::Scale:
      rect.SetLocalScale(transform.Scale);
      break;
    case Kind::Pivot:
      rect.SetLocalPosition(transform.Pivot);
      break;
    case Kind::ScaleAndTranslation:
      rect.SetLocalPosition(transform.Translation);
      rect.SetLocalScale(transform.Scale);
      break;
    case Kind::RotationAndTranslation:
      rect.SetLocalPosition(transform.Translation);
      rect.SetLocalRotation(transform.Rotation);
      break;
  }
}

}  // namespace

// The object starts inactive, so it cannot be seen while it rests in the pool. The renderer shares
// the mesh, so later changes to its vertices need no new assignment.
BasePoolable::BasePoolable(int sleepAfterFrames) : _mesh(Make<Mesh>()), _sleepAfterFrames(sleepAfterFrames) {
  GameObject& object = Engine::Current().GetScene().Create("PoolObject");
  object.SetActive(false);
  object.SetLayer(kRenderingLayer);
  _engineRef = &object;
  _meshRenderer = &object.Add<MeshRenderer>();
  _meshRenderer->Filter->Shape = _mesh;
}

// Keeps X and Y from the last Place. The depth is not remembered, so another Place replaces it
// with its own Z.
void BasePoolable::SetZDepth(float depth) {
  if (GameObject* object = EngineRef()) object->Rect().SetLocalPosition({_localPosition.X, _localPosition.Y, depth});
}

void BasePoolable::FinalizeFrame() {
  // Reset before the early return, so that hidden objects lose the mark too.
  _updatedThisFrame = false;
  const GameObject* object = EngineRef();
  if (!object || !object->IsActive()) return;
  if (const auto mask = _activeMaskInstance.lock()) mask->Enable();
}

bool BasePoolable::SetInactive() {
  if (GameObject* object = EngineRef()) object->SetActive(false);
  // With a limit of 2, the first two calls return false and the third returns true, after which
  // the count starts again at 0.
  const bool mayBeReleased = ++_inactiveCount > _sleepAfterFrames;
  if (mayBeReleased) _inactiveCount = 0;
  return mayBeReleased;
}

void BasePoolable::Sleep() {
  ReleaseInternals();
  if (GameObject* object = EngineRef()) object->SetActive(false);
}

void BasePoolable::Dispose() {
  ReleaseInternals();
  if (GameObject* object = EngineRef()) Destroy(*object);
}

// Puts the object directly below the root. A chain that exists already is not moved along, so the
// root should be set before the first layout.
void BasePoolable::SetRoot(GameObject& root) {
  _rootObject = &root;
  if (GameObject* object = EngineRef()) object->SetParent(&root, Placement::Local);
}

// Remembers the new signature at once, so asking again with the same list gives false if the chain
// has its length. Null counts as signature 0 and length 0.
bool BasePoolable::NeedToRelayout(const TransformCommand* transforms) {
  const float signature = transforms ? transforms->Signature : 0;
  const bool hasChanged = signature != _transformSignature || LengthOf(transforms) != _transformList.size();
  _transformSignature = signature;
  return hasChanged;
}

// An object that moves has another list in each frame, so a list of the same length keeps the engine objects.
void BasePoolable::HandleComplexTransform(const TransformCommand* transforms) {
  GameObject* const object = EngineRef();
  GameObject* const root = _rootObject.Get();
  if (!object || !root) return;

  const std::size_t length = LengthOf(transforms);
  if (length != _transformList.size()) {
    // The object leaves the chain first, as it would otherwise be destroyed together with its
    // parents. Destroying the outermost link takes the nested ones with it.
    object->SetParent(root, Placement::Local);
    if (!_transformList.empty() && _transformList[0]) Destroy(*_transformList[0]);
    _transformList.clear();
    GameObject* parent = root;
    // Two transforms give root, first, second and then the object, so the first transform acts on
    // everything inside it.
    while (_transformList.size() < length) {
      parent = &parent->AddChild("");
      parent->SetLayer(kRenderingLayer);
      _transformList.emplace_back(parent);
    }
    object->SetParent(parent, Placement::Local);
  }

  // Only the outermost link carries the object's name as a prefix, because the string is cleared
  // after each round.
  std::string name = object->Name() + "_";
  for (std::size_t i = 0; i < length; ++i) {
    if (GameObject* each = _transformList[i].Get()) {
      each->SetName(name.append(transforms->Transforms[i].Desc()));
      // A kept link still holds the values of the last frame, and Apply overwrites just some of
      // them.
      each->Rect().SetLocalPosition({});
      each->Rect().SetLocalRotation({});
      each->Rect().SetLocalScale({1, 1, 1});
    }
    name.clear();
  }
}

void BasePoolable::ApplyTransforms(const TransformCommand& transforms) {
  // The shorter length counts: the chain ends at the limit even if the list goes on, and a list
  // may also be shorter than a chain that was not laid out again.
  for (std::size_t i = 0; i < std::min(_transformList.size(), transforms.Transforms.size()); ++i) {
    if (GameObject* each = _transformList[i].Get()) Apply(transforms.Transforms[i], each->Rect());
  }
}

void BasePoolable::Place(Vector3 position, Quaternion rotation, Vector3 scale) {
  // Stored even if the object is gone, since SetZDepth builds on it.
  _localPosition = position;
  GameObject* const object = EngineRef();
  if (!object) return;
  object->Rect().SetLocalPosition(position);
  object->Rect().SetLocalRotation(rotation);
  object->Rect().SetLocalScale(scale);
}

void BasePoolable::SetColor(const Color& color) {
  if (_meshRenderer) _meshRenderer->Properties.Set("_Color", color);
}

void BasePoolable::ClipBy(const IMaskInstance* mask) {
  const bool isRectangle = mask && !mask->IsStencil();
  // Writes one entry for each vertex, so the vertices must be in the mesh before this is called.
  // No mask and a stencil mask both give the whole view, which also wipes the rectangle of an
  // earlier mask.
  _mesh->Uvs[1].assign(_mesh->Vertices.size(), isRectangle ? mask->GetDimensions() : IMaskInstance::kWholeView);
}

void BasePoolable::ReleaseInternals() {
  _mesh->Clear();
  if (_meshRenderer) {
    _meshRenderer->SetMaterials({});
    _meshRenderer->SetEnabled(true);  // an external video may have hidden it
  }
  // Removes the chain and puts the object back below the root. The old signature remains, but the
  // next list that is not empty differs in length and is laid out anyway.
  HandleComplexTransform(nullptr);
  _activeMaskInstance.reset();
}

}  // namespace qs::script_rendering
