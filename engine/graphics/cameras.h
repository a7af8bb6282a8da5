#pragma once

#include <vector>

#include "base/event.h"

namespace qs {

class Camera;
class Engine;

// All live cameras: Engine::Current().Get<Cameras>(). They draw at each frame's Moment::Render, one after the other.
class Cameras {
 public:
  explicit Cameras(Engine& engine);

  Event<Camera&> Rendering;  // raised just before a camera draws
  Event<Camera&> Rendered;

  // In the order in which they draw.
  std::vector<Camera*> InOrder() const;

 private:
  friend class Camera;

  void Render();

  std::vector<Camera*> _live;  // in the order they were added
};

}  // namespace qs
