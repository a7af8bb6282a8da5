/*
 * Owns the object tree and runs each frame's hooks over it, passing exceptions to Failed so that
 * one hook cannot stop the frame. A component waits in _starting until RunStarts calls its OnStart
 * and adds it to the hook lists, which the later steps run through. At the end, DestroyMarked
 * hands marked components and objects to Remove, which runs their last hooks and unlinks them.
 * Loops that call hooks use copies, indices or fresh lookups, because a hook may change the lists.
 */
#include "engine/scene/scene.h"

#include <algorithm>
#include <utility>

#include "engine/scene/routine_runner.h"

namespace qs {

// A slot is the component's position plus one, and 0 means it is not in the list. This makes a
// second Add harmless and lets Remove work without a search.
void HookLists::Add(Component& component) {
  for (std::size_t hook = 0; hook < std::size(_lists); ++hook) {
    if (!component._type->Has(static_cast<Hook>(hook)) || component._slots[hook] != 0) continue;
    List& list = _lists[hook];
    list.Items.push_back(&component);
    component._slots[hook] = static_cast<int>(list.Items.size());
  }
}

void HookLists::Remove(Component& component) {
  for (std::size_t hook = 0; hook < std::size(_lists); ++hook) {
    int& slot = component._slots[hook];
    if (slot == 0) continue;
    // Only blanks the entry, because erasing it would shift the items under a Run in progress.
    _lists[hook].Items[static_cast<std::size_t>(slot - 1)] = nullptr;
    ++_lists[hook].Holes;
    slot = 0;
  }
}

template <class Call>
void HookLists::Run(Hook hook, Event<std::exception_ptr>& failed, Call call) {
  List& list = _lists[static_cast<std::size_t>(hook)];
  ++list.Running;
  // Components added by a call land beyond this count and wait for the next run. Adding can also
  // reallocate Items, so each access goes through the index.
  const std::size_t count = list.Items.size();
  std::size_t next = 0;
  while (next < count) {
    // The try encloses the inner loop, so it is entered again only after an exception; by then
    // next has passed the component that threw.
    try {
      while (next < count) {
        Component* component = list.Items[next++];
        if (component) call(*component);
      }
    } catch (...) {
      failed(std::current_exception());
    }
  }
  --list.Running;
  // A call can start a nested run of the same hook; only the outermost run may move the items.
  if (list.Running == 0 && list.Holes > 0) Close(hook);
}

void HookLists::Close(Hook hook) {
  List& list = _lists[static_cast<std::size_t>(hook)];
  std::erase(list.Items, nullptr);
  list.Holes = 0;
  int slot = 0;
  // When [A, null, C] is closed, C moves from slot 3 to slot 2.
  for (Component* each : list.Items) each->_slots[static_cast<std::size_t>(hook)] = ++slot;
}

Scene::Scene() : _routines(std::make_unique<RoutineRunner>(Failed)) {}

Scene::~Scene() {
  while (!_roots.empty()) Remove(*std::shared_ptr(_roots.back()));
}

GameObject& Scene::Create(std::string name, GameObject* parent) {
  if (parent) return parent->AddChild(std::move(name));
  return Adopt(Make<GameObject>(std::move(name)), nullptr);
}

GameObject& Scene::Adopt(std::shared_ptr<GameObject> tree, GameObject* parent, const RectTransform* like) {
  GameObject& object = *tree;
  object._parent = parent;
  (parent ? parent->_children : _roots).push_back(std::move(tree));
  // The parent is already set, since a world placement has to be converted to one relative to it.
  if (like) object.Rect().SetWorldPlacement(like->GetWorldPlacement());
  object.Place(parent, parent ? parent->_scene : this);
  return object;
}

GameObject* Scene::Find(std::string_view nameOrPath) const {
  const bool isPath = nameOrPath.starts_with('/');
  if (isPath) nameOrPath.remove_prefix(1);
  const auto slash = nameOrPath.find('/');
  GameObject* found = nullptr;
  for (const auto& root : _roots) {
    if (!root->IsActive()) continue;
    if (isPath) {
      if (root->Name() != nameOrPath.substr(0, slash)) continue;
      // For "/Canvas/Panel/Title", the root's name is compared with "Canvas" and FindChild gets
      // "Panel/Title".
      found = slash == std::string_view::npos ? root.get() : root->FindChild(nameOrPath.substr(slash + 1));
    } else {
      root->Visit(Search::Active, [&](const GameObject& each) {
        if (!found && each.Name() == nameOrPath) found = const_cast<GameObject*>(&each);
      });
    }
    // The first match decides: if it is inactive, later roots are not tried.
    if (found) return found->IsActiveInHierarchy() ? found : nullptr;
  }
  return nullptr;
}

GameObject* Scene::FindTagged(std::string_view tag) const {
  GameObject* found = nullptr;
  for (const auto& root : _roots) {
    if (!root->IsActive()) continue;
    root->Visit(Search::Active, [&](const GameObject& each) {
      if (!found && each.Tag() == tag) found = const_cast<GameObject*>(&each);
    });
  }
  return found;
}

void Scene::Unload() {
  for (const auto& root : std::vector(_roots)) {
    if (!root->_outlivesScenes) Destroy(*root);
  }
}

void Scene::Guard(const std::function<void()>& call) {
  try {
    call();
  } catch (...) {
    Failed(std::current_exception());
  }
}

void Scene::RunStarts() {
  // An OnStart may put more components into _starting; they are started in this same call.
  while (!_starting.empty()) {
    for (const auto& each : std::exchange(_starting, {})) {
      Component* component = each.Get();
      if (!component || !component->_isLive || component->_isStarted) continue;
      // Set before the call, so an OnStart that throws is not repeated. Its component still gets
      // its hooks if it is live.
      component->_isStarted = true;
      Guard([&] { component->OnStart(); });
      if (component->_isLive) _hooks.Add(*component);
    }
  }
}

void Scene::RunFixedUpdates(float seconds) {
  _hooks.Run(Hook::FixedUpdate, Failed, [=](Component& each) { each.OnFixedUpdate(seconds); });
}
void Scene::RunUpdates(float seconds) {
  _hooks.Run(Hook::Update, Failed, [=](Component& each) { each.OnUpdate(seconds); });
}
void Scene::RunAnimated() {
  _hooks.Run(Hook::Animated, Failed, [](Component& each) { each.OnAnimated(); });
}
void Scene::RunLateUpdates() {
  _hooks.Run(Hook::LateUpdate, Failed, [](Component& each) { each.OnLateUpdate(); });
}
void Scene::RunBeforeRender() {
  _hooks.Run(Hook::BeforeRender, Failed, [](Component& each) { each.OnBeforeRender(); });
}
void Scene::Pause(bool paused) {
  _hooks.Run(Hook::ApplicationPause, Failed, [=](Component& each) { each.OnApplicationPause(paused); });
}
void Scene::Focus(bool focused) {
  _hooks.Run(Hook::ApplicationFocus, Failed, [=](Component& each) { each.OnApplicationFocus(focused); });
}
void Scene::Quit() {
  _hooks.Run(Hook::ApplicationQuit, Failed, [](Component& each) { each.OnApplicationQuit(); });
}
void Scene::ReportLowMemory() {
  _hooks.Run(Hook::LowMemory, Failed, [](Component& each) { each.OnLowMemory(); });
}

void Scene::DestroyMarked() {
  // Anything that a hook destroys during this call is removed in the next frame.
  const auto components = std::exchange(_markedComponents, {});
  const auto objects = std::exchange(_markedObjects, {});
  for (const auto& each : components) {
    if (Component* component = each.Get()) Remove(*component);
  }
  for (const auto& each : objects) {
    if (GameObject* object = each.Get()) Remove(*object);
  }
}

void Scene::Remove(Component& component) {
  GameObject& owner = component.Owner();
  const auto alive = Self(&component);
  owner.Sleep(component);
  // The exchange makes OnDestroyed run at most once, and not at all if _isCreated was not set.
  if (std::exchange(component._isCreated, false)) Guard([&] { component.OnDestroyed(); });
  if (component._destroyed) Guard([&] { component._destroyed->Cancel(); });
  _routines->StopAllOf(component);
  component.Retire();
  component.KeepAlive(Self(&owner));  // a task of the component may still run and call Owner()
  std::erase(owner._components, alive);
}

void Scene::Remove(GameObject& object) {
  const auto alive = Self(&object);
  if (object._isDestroyed) return;
  object.SetActive(false);
  if (std::exchange(object._isDestroyed, true)) return;  // one of its hooks already destroyed it
  while (!object._children.empty()) {
    const auto child = object._children.back();
    if (child->_isDestroyed) {  // a hook of this child is destroying the parent
      // Remove would return at once for such a child and leave it in the list, so this loop would
      // not end.
      child->_parent = nullptr;
      object._children.pop_back();
    } else {
      Remove(*child);
    }
  }
  while (!object._components.empty()) Remove(*std::shared_ptr(object._components.back()));
  GameObject* parent = object._parent;
  std::erase(object.Siblings(), alive);
  object._parent = nullptr;
  object._scene = nullptr;
  object.Retire();
  // Children removed along with their parent skip this, as the parent is already marked as
  // destroyed; only the top of the removed tree reports.
  if (parent && !parent->_isDestroyed) parent->Tell(&Component::OnChildrenChanged);
}

}  // namespace qs
