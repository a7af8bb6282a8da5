#pragma once

#include <vector>

#include "base/event.h"
#include "engine/scene/game_object.h"

namespace qs {

class Engine;

// What waits for layout: Engine::Current().Get<LayoutQueue>().
class LayoutQueue {
 public:
  explicit LayoutQueue(Engine& engine);

  // Before the layout of each frame, and of each forced one.
  Event<> Starting;

  void Mark(GameObject& object);
  void Run();
  void RunBelow(GameObject& object);

 private:
  using Marks = std::vector<Handle<GameObject>>;

  void Rebuild(const Marks& marks);

  Engine& _engine;
  Marks _marked;
};

}  // namespace qs
