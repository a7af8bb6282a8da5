#pragma once

#include <memory>
#include <vector>

#include "engine/frame_time.h"
#include "engine/scene/component.h"

namespace qs {

class Engine;

// A component that moves on by itself once a frame while it is live, before others hear that values were animated.
class AnimatedComponent : public Component {
 public:
  virtual void Animate(const FrameTime& time) = 0;
  void OnEnabled() override;

 private:
  friend class Animators;
  bool _isListed = false;
};

// All live ones of the running client.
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
