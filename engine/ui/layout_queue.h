#pragma once

#include <vector>

#include "base/event.h"
#include "engine/scene/game_object.h"

namespace qs {

class Engine;

// The objects that wait for layout: Engine::Current().Get<LayoutQueue>().
class LayoutQueue {
 public:
  explicit LayoutQueue(Engine& engine);

  // Raised before each frame's layout, and before that of ForceUpdateCanvases.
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
