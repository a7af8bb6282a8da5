#pragma once

#include <memory>
#include <vector>

#include "base/object.h"
#include "engine/motion/tween.h"

namespace qs {

class Engine;

// All tweens of the running client. Moves them once a frame, in the order in which they began.
class Tweens : public Object {
 public:
  explicit Tweens(Engine& engine);
  ~Tweens() override;

  Tween Begin(std::shared_ptr<detail::TweenCore> core);

  template <class Choose>
  int KillWhere(Choose choose, bool complete) {
    int count = 0;
    for (const auto& each : std::vector(_running)) {
      if (each->IsEnded() || each->IsPart || !choose(*each)) continue;
      ++count;
      Tween(each).Kill(complete);
    }
    return count;
  }

 private:
  void Run();

  Engine& _engine;
  std::vector<std::shared_ptr<detail::TweenCore>> _running;
};

}  // namespace qs
