#pragma once

#include <deque>
#include <exception>
#include <memory>
#include <vector>

#include "base/promise.h"
#include "client/core/utils/scheduling/scheduler.h"
#include "engine/scene/component.h"

namespace qs::device {

// The end of several routines. It fails with the first failure among them, once all have ended.
class RoutineBatch final : public Promise<> {
 public:
  // One more routine belongs to it, or has ended.
  void Add();
  void Release(std::exception_ptr failure = nullptr);

  // While routines are being added, the batch stays open.
  void Begin();
  void End();

 private:
  std::exception_ptr _firstFailure;
  int _counter = 0;
  bool _isTransacted = false;
};

// Runs routines and actions of the platform layer on the main thread: at once where it can, and else with the next
// frame. What is submitted by its own routines and actions waits until they are done.
class Scheduler final : public Component, public utils::IScheduler {
 public:
  static Scheduler& Instance();

  // Whether a failed routine is logged with its stack.
  static inline bool VerboseLog = true;

  bool IsMainThread() const override;
  void SubmitRoutine(Routine routine) override;
  void SubmitAction(Action action) override;

  // Main thread only, like all that batches do.
  void SubmitRoutine(Routine routine, std::shared_ptr<RoutineBatch> batch);
  std::shared_ptr<IPromise<>> SubmitRoutines(std::vector<Routine> routines);

 private:
  struct RoutineAction {
    Routine Co;
    std::shared_ptr<RoutineBatch> Batch;
  };
  class Step;

  void OnCreated() override;
  void OnFixedUpdate(float seconds) override { GameClock(seconds); }
  void OnUpdate(float) override;

  bool RunRoutines();
  bool RunActions();
  void Run(const Action& action);
  void Start(RoutineAction routine);
  Routine InternalRoutine(RoutineAction routine);

  std::deque<RoutineAction> _routines;
  std::deque<Action> _actions;
  bool _isInStep = false;
};

}  // namespace qs::device
