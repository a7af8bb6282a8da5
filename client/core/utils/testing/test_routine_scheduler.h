#pragma once

#include <algorithm>
#include <deque>
#include <memory>
#include <utility>

#include "client/core/utils/scheduling/routine_runner.h"

namespace qs::utils {

// Steps routines by hand, one step each a pass, whatever they wait for.
class TestRoutineScheduler final : public Object, public IRoutineRunner {
 public:
  RoutineHandle StartRoutine(Routine routine) override {
    _routines.push_back(std::make_shared<Routine>(std::move(routine)));
    return nullptr;
  }
  void StopRoutine(const RoutineHandle&) override {}

  // One pass, which includes those that start meanwhile. Answers whether any is left.
  bool RoutinesRunning() {
    std::deque<std::shared_ptr<Routine>> ended;
    for (std::size_t i = 0; i < _routines.size(); ++i) {
      const auto routine = _routines[i];
      if (!routine->Step()) ended.push_back(routine);
    }
    std::erase_if(_routines, [&](const auto& each) { return std::ranges::find(ended, each) != ended.end(); });
    return !_routines.empty();
  }

  // A pass a step, until none is left.
  Routine WaitAll() {
    while (RoutinesRunning()) co_yield Wait::NextFrame();
  }

 private:
  std::deque<std::shared_ptr<Routine>> _routines;
};

}  // namespace qs::utils
