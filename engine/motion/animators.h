#pragma once

#include <memory>
#include <vector>

#include "engine/frame_time.h"
#include "engine/scene/component.h"

namespace qs {

class Engine;

// A component that is animated once a frame while it is live, before the OnAnimated hooks run.
class AnimatedComponent : public Component {
 public:
  virtual void Animate(const FrameTime& time) = 0;
  void OnEnabled() override;

 private:
  friend class Animators;
  bool _isListed = false;
};

// Runs all live animated components.
class Animators : public Object {
 public:
  explicit Animators(Engine& engine);

  void Add(AnimatedComponent& component);

 private:
  void Run();

  Engine& _engine;
  std::vector<std::weak_ptr<AnimatedComponent>> _live;
};

}  // namespace qs
