#pragma once

#include <exception>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/event.h"
#include "engine/scene/game_object.h"

namespace qs {

class RoutineRunner;

// For each hook, the live components that override it, in the order they were added.
class HookLists {
 public:
  void Add(Component& component);
  void Remove(Component& component);

  // Calls the components that are in the list when the run starts. An exception does not stop the other calls.
  template <class Call>
  void Run(Hook hook, Event<std::exception_ptr>& failed, Call call);

 private:
  void Close(Hook hook);

  struct List {
    std::vector<Component*> Items;
    int Holes = 0;
    int Running = 0;
  };
  List _lists[static_cast<std::size_t>(Hook::Count)];
};

// All objects of the running client.
class Scene : public Object {
 public:
  Scene();
  ~Scene() override;

  GameObject& Create(std::string name, GameObject* parent = nullptr);

  // Adds a tree that was built or copied outside the scene. If `like` is given, the tree takes its world placement.
  GameObject& Adopt(std::shared_ptr<GameObject> tree, GameObject* parent, const RectTransform* like = nullptr);

  const std::vector<std::shared_ptr<GameObject>>& Roots() const { return _roots; }
  // Finds an active object by a path from the root ("/Canvas/Panel"), or the first one of that name anywhere.
  GameObject* Find(std::string_view nameOrPath) const;
  GameObject* FindTagged(std::string_view tag) const;
  template <class T>
  T* FindFirst(Search search = Search::Active) const {
    for (const auto& root : _roots) {
      if (search == Search::Active && !root->IsActive()) continue;
      if (T* found = root->GetInChildren<T>(search)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> FindAll(Search search = Search::Active) const {
    std::vector<T*> all;
    for (const auto& root : _roots) {
      if (search == Search::Active && !root->IsActive()) continue;
      const auto below = root->GetAllInChildren<T>(search);
      all.insert(all.end(), below.begin(), below.end());
    }
    return all;
  }

  // The object survives when another scene is loaded; all other objects are destroyed.
  void KeepAcrossScenes(GameObject& root) { root._outlivesScenes = true; }
  void Unload();

  // Raised when a hook or a routine throws. The engine continues.
  Event<std::exception_ptr> Failed;

  RoutineRunner& Routines() { return *_routines; }

  // The steps of a frame, called by the engine in this order.
  void RunStarts();
  void RunFixedUpdates(float seconds);
  void RunUpdates(float seconds);
  void RunAnimated();
  void RunLateUpdates();
  void RunBeforeRender();
  void DestroyMarked();

  void Pause(bool paused);
  void Focus(bool focused);
  void Quit();
  void ReportLowMemory();

 private:
  friend class Component;
  friend class GameObject;
  friend void Destroy(GameObject&);
  friend void Destroy(Component&);
  friend void DestroyNow(GameObject&);

  void Guard(const std::function<void()>& call);
  void Remove(GameObject& object);
  void Remove(Component& component);

  std::vector<std::shared_ptr<GameObject>> _roots;
  std::vector<Handle<GameObject>> _markedObjects;
  std::vector<Handle<Component>> _markedComponents;
  std::vector<Handle<Component>> _starting;
  HookLists _hooks;
  std::unique_ptr<RoutineRunner> _routines;
};

}  // namespace qs
