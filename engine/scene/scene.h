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

// For each hook, the live components that have it, in the order in which they came.
class HookLists {
 public:
  void Add(Component& component);
  void Remove(Component& component);

  // Calls those who are there now. An exception ends only its own call.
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

  // Puts a tree that was built or copied outside into the scene, where `like` stands in the world if that is given.
  GameObject& Adopt(std::shared_ptr<GameObject> tree, GameObject* parent, const RectTransform* like = nullptr);

  const std::vector<std::shared_ptr<GameObject>>& Roots() const { return _roots; }
  // By a path from the root, "/Canvas/Panel"; or the first of that name anywhere. Active objects only.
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

  // Loading another scene destroys everything else.
  void KeepAcrossScenes(GameObject& root) { root._outlivesScenes = true; }
  void Unload();

  // What a hook or a routine threw; the engine goes on.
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
