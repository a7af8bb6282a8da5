/*
 * Builds, moves, wakes, clones and destroys the objects of a scene tree. A parent or the scene
 * holds the owning pointer, while _parent and _scene are plain back pointers that must be
 * rewritten whenever ownership moves. A new parent or a new active flag leads to UpdateActivity,
 * which settles the flags of the subtree and then runs component hooks through Wake and Sleep.
 * Hooks can change the tree in the middle of a walk, so the loops that call them go by index and
 * hold shared pointers. Cloning creates all objects and components first and copies field values
 * second.
 */
#include "engine/scene/game_object.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/engine.h"
#include "engine/scene/clone_map.h"
#include "engine/scene/routine_runner.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

// Keeps objects from DestroyNow in memory until the frame ends, since the caller may be one of their own hooks.
class Remains {
 public:
  explicit Remains(Engine& engine) {
    // The list is emptied before its old contents are released, so a destructor that leads back to
    // Keep adds to a fresh list and not to one being cleared.
    engine.At(Moment::Destroy) += [this] { std::exchange(_kept, {}); };
  }

  void Keep(const GameObject& tree) {
    tree.Visit(Search::All, [this](const GameObject& each) {
      _kept.push_back(Self(&each));
      // Components are held on their own as well, since an object keeps only those still in its
      // list.
      _kept.insert(_kept.end(), each.Components().begin(), each.Components().end());
    });
  }

 private:
  std::vector<std::shared_ptr<const Object>> _kept;
};

}  // namespace

void detail::ThrowMissing(const std::string& what) {
  throw MissingReferenceException("The " + what + " is not set, or was destroyed.");
}

GameObject::GameObject(std::string name) : _name(std::move(name)) {}

GameObject::~GameObject() {
  // Components and children can outlive this object when something else shares them, so their back
  // pointers are cleared here and do not dangle. Retire runs while the owner is still set.
  for (const auto& each : _components) {
    each->Retire();
    each->_owner = nullptr;
  }
  for (const auto& child : _children) child->_parent = nullptr;
}

std::vector<std::shared_ptr<GameObject>>& GameObject::Siblings() const {
  // Needs a parent or a scene. The root of a template has neither, so callers check for that
  // first.
  return _parent ? _parent->_children : _scene->_roots;
}

void GameObject::Tell(void (Component::*hook)()) const {
  if (!_scene) return;
  for (std::size_t i = 0; i < _components.size(); ++i) {
    // The copied pointer keeps the component alive if its own hook takes it out of the list.
    const auto each = _components[i];
    if (each->_isCreated) _scene->Guard([&] { (each.get()->*hook)(); });
  }
}

GameObject& GameObject::AddChild(std::string name) {
  auto child = Make<GameObject>(std::move(name));
  GameObject& added = *child;
  // Only the starting value is inherited; a later SetLayer on the parent does not reach its
  // children.
  added._layer = _layer;
  _children.push_back(std::move(child));
  added.Place(this, _scene);
  return added;
}

// The new parent, or the scene, must already own this object.
void GameObject::Place(GameObject* parent, Scene* scene) {
  _parent = parent;
  if (_scene != scene) {
    Visit(Search::All, [scene](const GameObject& each) { const_cast<GameObject&>(each)._scene = scene; });
  }
  // Activity comes first because Tell skips components that are not created yet: those created by
  // this step then get OnParentChanged too.
  UpdateActivity();
  Tell(&Component::OnParentChanged);
  if (parent) parent->Tell(&Component::OnChildrenChanged);
}

void GameObject::SetParent(GameObject* parent, Placement kept) {
  if (parent == _parent) return;
  if (!GetAnchor()->Target) detail::ThrowMissing("object " + _name);
  if (parent && !parent->GetAnchor()->Target) detail::ThrowMissing("new parent of " + _name);
  if (parent && _scene && !parent->_scene) throw ArgumentException(_name + " cannot become part of a template");
  // IsBelow also covers parent == this. A cycle would make every walk up the parents endless.
  if (parent && parent->IsBelow(*this)) throw ArgumentException(_name + " cannot be moved below itself");
  if (!parent && !_scene) throw ArgumentException(_name + " is part of a template and cannot leave it");
  // Erasing from the siblings may drop the last owning pointer, so this one keeps the object alive
  // until the new list holds it.
  const auto self = Self(this);
  // Placement and size both depend on the parent, so they are read before _parent changes.
  const WorldPlacement world = _rect.GetWorldPlacement();
  const Vector2 size = _rect.Size();
  GameObject* before = _parent;
  if (_parent || _scene) std::erase(Siblings(), self);
  (parent ? parent->_children : _scene->_roots).push_back(self);
  _parent = parent;
  if (kept == Placement::World) _rect.SetWorldPlacement(world);
  if (before) before->Tell(&Component::OnChildrenChanged);
  Place(parent, parent ? parent->_scene : _scene);
  // An object with split anchors takes its size from its parent: with anchors 0 and 1 and no size
  // delta, moving from a parent 100 wide to one 300 wide makes it 300 wide.
  _rect.CompareSize(size);
}

bool GameObject::IsBelow(const GameObject& other) const {
  for (const GameObject* each = this; each; each = each->_parent) {
    if (each == &other) return true;
  }
  return false;
}

int GameObject::SiblingIndex() const {
  if (!_parent && !_scene) return 0;
  const auto& siblings = Siblings();
  const auto found =
      std::find_if(siblings.begin(), siblings.end(), [&](const auto& each) { return each.get() == this; });
  return static_cast<int>(found - siblings.begin());
}

void GameObject::SetSiblingIndex(int index) {
  if (!_parent && !_scene) return;
  auto& siblings = Siblings();
  const auto self = Self(this);
  std::erase(siblings, self);
  // The index counts positions without this object, as it was just erased. Moving A in [A, B, C]
  // to 5 clamps to 2 and gives [B, C, A]; a negative index gives the front.
  siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), self);
  if (_parent) _parent->Tell(&Component::OnChildrenChanged);
}

void GameObject::MoveToEnd() { SetSiblingIndex(std::numeric_limits<int>::max()); }

GameObject* GameObject::FindChild(std::string_view path) const {
  const auto slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  for (const auto& child : _children) {
    if (child->_name != name) continue;
    if (slash == std::string_view::npos) return child.get();
    // Names may repeat, so a first "Panel" without a "Button" does not end the search; the next
    // "Panel" is tried.
    if (GameObject* found = child->FindChild(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

void GameObject::Visit(Search search, const std::function<void(const GameObject&)>& visit) const {
  visit(*this);
  for (std::size_t i = 0; i < _children.size(); ++i) {
    const auto child = _children[i];
    if (search == Search::All || child->_isActive) child->Visit(search, visit);
  }
}

Component& GameObject::Put(const ComponentType& type) {
  const auto made = type.Make();
  made->_owner = this;
  _components.push_back(made);
  return *made;
}

void GameObject::AttachFields(Component& component) {
  for (const auto& entry : component._type->Fields().Entries()) entry.In(&component).Attach(*this);
}

Component& GameObject::Add(const ComponentType& type) {
  Component& added = Put(type);
  AttachFields(added);
  // On an inactive object the component stays uncreated until UpdateActivity first wakes it.
  // Fields are attached before this, so OnCreated can already use them.
  if (_isActiveInHierarchy) Wake(added);
  return added;
}

void GameObject::SetActive(bool active) {
  if (_isActive == active) return;
  const auto self = Self(this);
  _isActive = active;
  UpdateActivity();
  if (_parent) _parent->Tell(&Component::OnChildRectChanged);
}

// Updates the whole tree before calling any hook, so that a parent's hook can use its children.
void GameObject::UpdateActivity() {
  const bool active = _isActive && _scene && !_isDestroyed && (!_parent || _parent->_isActiveInHierarchy);
  // Descendants follow this flag, so if it stays the same, nothing below needs an update.
  if (active == _isActiveInHierarchy) return;
  if (_children.empty()) {  // needs no list: an object without children may change in every frame
    const auto self = Self(this);
    _isActiveInHierarchy = active;
    return SwitchComponents(active);
  }
  std::vector<std::shared_ptr<GameObject>> changed;
  // Children switched off by their own flag are skipped with all below them, because they are
  // inactive in the hierarchy before and after.
  Visit(Search::Active, [&](const GameObject& each) {
    changed.push_back(Self(const_cast<GameObject*>(&each)));
    changed.back()->_isActiveInHierarchy = active;
  });
  for (const auto& object : changed) object->SwitchComponents(active);
}

// A hook may change anything, the activity of this object included.
void GameObject::SwitchComponents(bool active) {
  if (!active && !_isActiveInHierarchy && _scene) _scene->Routines().StopAllOn(*this);
  // If OnEnabled switches the object off, the nested call puts the live components to sleep, and
  // this loop then stops and does not wake the rest.
  for (std::size_t i = 0; i < _components.size() && _isActiveInHierarchy == active; ++i) {
    const auto each = _components[i];
    if (active) {
      Wake(*each);
    } else {
      Sleep(*each);
    }
  }
}

void GameObject::Wake(Component& component) {
  if (!component._isCreated) {
    // Set before the hook, so that a nested Wake cannot run OnCreated twice. OnCreated also runs
    // for a disabled component.
    component._isCreated = true;
    _scene->Guard([&] { component.OnCreated(); });
  }
  // Checked after OnCreated, which may have disabled the component, switched off the object or
  // already caused it to wake.
  if (component._isLive || !component._isEnabled || !_isActiveInHierarchy) return;
  component._isLive = true;
  if (component._isStarted) {
    _scene->_hooks.Add(component);
  } else {
    _scene->_starting.push_back(&component);
  }
  _scene->Guard([&] { component.OnEnabled(); });
}

void GameObject::Sleep(Component& component) {
  if (!component._isLive) return;
  // Cleared before the hook, so a nested Sleep returns at once and OnDisabled runs once for each
  // wake.
  component._isLive = false;
  _scene->_hooks.Remove(component);
  _scene->Guard([&] { component.OnDisabled(); });
}

std::shared_ptr<GameObject> CloneMap::CloneObjects(const GameObject& original) {
  auto copy = Make<GameObject>(original._name);
  copy->_tag = original._tag;
  copy->_layer = original._layer;
  copy->_isActive = original._isActive;
  _copies[&original] = copy.get();
  for (const auto& each : original._components) {
    Component& made = copy->Put(*each->_type);
    made._isEnabled = each->_isEnabled;
    _copies[each.get()] = &made;
  }
  // Attaches fields only after all components exist, so that no required sibling is added twice.
  for (std::size_t i = 0; i < original._components.size(); ++i) copy->AttachFields(*copy->_components[i]);
  for (const auto& child : original._children) {
    auto below = CloneObjects(*child);
    // Linked directly and not through Place: the copy has no scene yet, so there is no activity to
    // update and no hook to run.
    below->_parent = copy.get();
    copy->_children.push_back(std::move(below));
  }
  copy->_rect.CopyFrom(original._rect);
  return copy;
}

std::shared_ptr<GameObject> CloneMap::Clone(const GameObject& original) {
  auto copy = CloneObjects(original);
  // Runs after the whole tree is copied, so a reference to a later sibling or child already has
  // its copy in _copies. Objects are in that map too and are skipped, as CloneObjects has filled
  // them.
  for (const auto& [from, to] : _copies) {
    const auto* source = dynamic_cast<const Component*>(from);
    if (!source) continue;
    for (const auto& entry : source->GetComponentType().Fields().Entries()) {
      entry.In(static_cast<Component*>(to)).CopyFrom(entry.In(source), *this);
    }
  }
  return copy;
}

GameObject& Instantiate(const GameObject& original, GameObject* parent, Placement kept) {
  CloneMap copies;
  auto copy = copies.Clone(original);
  return Engine::Current().GetScene().Adopt(std::move(copy), parent,
                                            kept == Placement::World ? &original.Rect() : nullptr);
}

Component& InstantiateComponent(const Component& original, GameObject* parent, Placement kept) {
  CloneMap copies;
  auto copy = copies.Clone(original.Owner());
  // Adopt moves only the shared pointer, not the component, so this reference stays valid.
  Component& component = *copies.CopyOf(const_cast<Component*>(&original));
  Engine::Current().GetScene().Adopt(std::move(copy), parent, kept == Placement::World ? &original.Rect() : nullptr);
  return component;
}

void Destroy(GameObject& object) {
  if (object.GetScene()) object.GetScene()->_markedObjects.push_back(&object);
}

void Destroy(Component& component) {
  if (Scene* scene = component.Owner().GetScene()) scene->_markedComponents.push_back(&component);
}

void DestroyNow(GameObject& object) {
  if (!object.GetScene()) return;
  // Must come before Remove, while the tree is still whole and can be visited.
  Engine::Current().Get<Remains>().Keep(object);
  object.GetScene()->Remove(object);
}

}  // namespace qs
