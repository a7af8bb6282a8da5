#pragma once

#include <algorithm>
#include <deque>
#include <memory>
#include <utility>

#include "client/core/utils/scheduling/routine_runner.h"

namespace qs::utils {

// Steps routines manually: each pass advances every routine by one step, whatever it waits for.
class TestRoutineScheduler final : public Object, public IRoutineRunner {
 public:
  RoutineHandle StartRoutine(Routine routine) override {
    _routines.push_back(std::make_shared<Routine>(std::move(routine)));
    return nullptr;
  }
  void StopRoutine(const RoutineHandle&) override {}

  // Runs one pass, including routines started during it. Returns whether any routine is still running.
  bool RoutinesRunning() {
    std::deque<std::shared_ptr<Routine>> ended;
    for (std::size_t i = 0; i < _routines.size(); ++i) {
      const auto routine = _routines[i];
      if (!routine->Step()) ended.push_back(routine);
    }
    std::erase_if(_routines, [&](const auto& each) { return std::ranges::find(ended, each) != ended.end(); });
    return !_routines.empty();
  }

  // Runs one pass per step until no routine is left.
  Routine WaitAll() {
    while (RoutinesRunning()) co_yield Wait::NextFrame();
  }

 private:
  std::deque<std::shared_ptr<Routine>> _routines;
};

}  // namespace qs::utils
