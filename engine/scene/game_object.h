#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/object.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"
#include "engine/scene/rect_transform.h"

namespace qs {

class Scene;

// What stays the same when an object gets another parent.
enum class Placement { Local, World };

// Whether a search enters objects that are not active.
enum class Search { Active, All };

// A named thing in the scene, with a place, components and children. Its parent owns it, or the scene.
//
// One that belongs to no scene is a template: it can be searched and copied, but none of its hooks ever runs.
class GameObject final : public Object {
 public:
  explicit GameObject(std::string name);
  ~GameObject() override;

  const std::string& Name() const { return _name; }
  void SetName(std::string name) { _name = std::move(name); }
  const std::string& Tag() const { return _tag; }
  void SetTag(std::string tag) { _tag = std::move(tag); }
  int Layer() const { return _layer; }
  void SetLayer(int layer) { _layer = layer; }

  RectTransform& Rect() { return _rect; }
  const RectTransform& Rect() const { return _rect; }

  bool IsActive() const { return _isActive; }
  bool IsActiveInHierarchy() const { return _isActiveInHierarchy; }
  void SetActive(bool active);

  GameObject* Parent() const { return _parent; }
  void SetParent(GameObject* parent, Placement kept = Placement::World);
  bool IsBelow(const GameObject& other) const;  // an object is below itself

  const std::vector<std::shared_ptr<GameObject>>& Children() const { return _children; }
  GameObject& Child(int index) const { return *_children.at(static_cast<std::size_t>(index)); }
  int ChildCount() const { return static_cast<int>(_children.size()); }
  GameObject& AddChild(std::string name);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);  // past the end means last
  void MoveToFront() { SetSiblingIndex(0); }
  void MoveToBack();
  // A child by name, or deeper by a path "Panel/Button". None when there is none.
  GameObject* FindChild(std::string_view path) const;

  const std::vector<std::shared_ptr<Component>>& Components() const { return _components; }
  template <class T>
  T& Add() {
    return static_cast<T&>(Add(ComponentType::Of<T>()));
  }
  Component& Add(const ComponentType& type);

  // The first component that is a T, a class or an interface; none when there is none.
  template <class T>
  T* Get() const {
    return First<T>(_components);
  }
  template <class T>
  T& GetOrAdd() {
    T* found = Get<T>();
    return found ? *found : Add<T>();
  }
  template <class T>
  std::vector<T*> GetAll() const {
    std::vector<T*> all;
    Collect(all);
    return all;
  }
  // On this object or the nearest above it.
  template <class T>
  T* GetInParents() const {
    for (const GameObject* each = this; each; each = each->_parent) {
      if (T* found = each->Get<T>()) return found;
    }
    return nullptr;
  }
  // On this object, then below it, depth first.
  template <class T>
  T* GetInChildren(Search search = Search::Active) const {
    if (T* found = Get<T>()) return found;
    for (const auto& child : _children) {
      if (search == Search::Active && !child->_isActive) continue;
      if (T* found = child->GetInChildren<T>(search)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetAllInChildren(Search search = Search::Active) const {
    std::vector<T*> all;
    Visit(search, [&](const GameObject& each) { each.Collect(all); });
    return all;
  }
  // Own first, then depth first.
  void Visit(Search search, const std::function<void(const GameObject&)>& visit) const;

  // None for a template.
  Scene* GetScene() const { return _scene; }
  bool IsDestroyed() const { return _isDestroyed; }

 private:
  friend class CloneMap;
  friend class Component;
  friend class RectTransform;
  friend class Scene;
  friend class TemplateReader;

  template <class T>
  static T* First(const std::vector<std::shared_ptr<Component>>& components) {
    for (const auto& each : components) {
      if (T* found = dynamic_cast<T*>(each.get())) return found;
    }
    return nullptr;
  }
  template <class T>
  void Collect(std::vector<T*>& all) const {
    for (const auto& each : _components) {
      if (T* found = dynamic_cast<T*>(each.get())) all.push_back(found);
    }
  }

  // Components without their required siblings, until those are asked for.
  Component& Put(const ComponentType& type);
  void AttachFields(Component& component);
  void Place(GameObject* parent, Scene* scene);
  void UpdateActivity();
  void Wake(Component& component);
  void Sleep(Component& component);
  std::vector<std::shared_ptr<GameObject>>& Siblings() const;
  // Calls a hook of every component that has been created.
  void Tell(void (Component::*hook)()) const;

  std::string _name;
  std::string _tag;
  int _layer = 0;
  RectTransform _rect{*this};
  GameObject* _parent = nullptr;
  Scene* _scene = nullptr;
  std::vector<std::shared_ptr<GameObject>> _children;
  std::vector<std::shared_ptr<Component>> _components;
  bool _isActive = true;
  bool _isActiveInHierarchy = false;
  bool _isDestroyed = false;
  bool _outlivesScenes = false;
};

// Copies an object or a component's whole object below a parent, or to the root. References inside the copied tree lead
// into the copy. Its active components are created inside the call.
GameObject& Instantiate(const GameObject& original, GameObject* parent, Placement kept = Placement::Local);
Component& InstantiateComponent(const Component& original, GameObject* parent, Placement kept);
template <class T>
T& Instantiate(const T& original, GameObject* parent, Placement kept = Placement::Local) {
  return static_cast<T&>(InstantiateComponent(original, parent, kept));
}

// Takes effect at the end of the frame: until then everything can still be used. Harmless a second time.
void Destroy(GameObject& object);
void Destroy(Component& component);
void DestroyNow(GameObject& object);

}  // namespace qs
