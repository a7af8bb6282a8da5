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

// Which placement is kept when an object gets a new parent.
enum class Placement { Local, World };

// Whether a search enters objects that are not active.
enum class Search { Active, All };

// A named object in the scene, with a RectTransform, components and children. Its parent or the scene owns it.
//
// An object outside any scene is a template: it can be searched and copied, but its hooks never run.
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
  bool IsBelow(const GameObject& other) const;  // also true for the object itself

  const std::vector<std::shared_ptr<GameObject>>& Children() const { return _children; }
  GameObject& Child(int index) const { return *_children.at(static_cast<std::size_t>(index)); }
  int ChildCount() const { return static_cast<int>(_children.size()); }
  GameObject& AddChild(std::string name);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);  // past the end means last
  void MoveToStart() { SetSiblingIndex(0); }
  void MoveToEnd();
  // Finds a child by name, or a descendant by a path such as "Panel/Button". Returns null if there is none.
  GameObject* FindChild(std::string_view path) const;

  const std::vector<std::shared_ptr<Component>>& Components() const { return _components; }
  template <class T>
  T& Add() {
    return static_cast<T&>(Add(ComponentType::Of<T>()));
  }
  Component& Add(const ComponentType& type);

  // Returns the first component of class or interface T, or null.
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
  // Searches this object, then its ancestors, nearest first.
  template <class T>
  T* GetInParents() const {
    for (const GameObject* each = this; each; each = each->_parent) {
      if (T* found = each->Get<T>()) return found;
    }
    return nullptr;
  }
  // Searches this object, then its descendants, depth first.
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
  // Visits this object, then its descendants, depth first.
  void Visit(Search search, const std::function<void(const GameObject&)>& visit) const;

  // Null for a template.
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

  // Adds a component without its required siblings; AttachFields adds those.
  Component& Put(const ComponentType& type);
  void AttachFields(Component& component);
  void Place(GameObject* parent, Scene* scene);
  void UpdateActivity();
  void SwitchComponents(bool active);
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

// Copies an object, or a component's whole object, under `parent` (null for the root). References within the copied
// tree are redirected to the copy. OnCreated runs for its active components inside this call.
GameObject& Instantiate(const GameObject& original, GameObject* parent, Placement kept = Placement::Local);
Component& InstantiateComponent(const Component& original, GameObject* parent, Placement kept);
template <class T>
T& Instantiate(const T& original, GameObject* parent, Placement kept = Placement::Local) {
  return static_cast<T&>(InstantiateComponent(original, parent, kept));
}

// Destroy takes effect at the end of the frame; until then the target can still be used. Safe to call twice.
void Destroy(GameObject& object);
void Destroy(Component& component);
void DestroyNow(GameObject& object);

}  // namespace qs
