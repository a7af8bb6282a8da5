#pragma once

#include <deque>
#include <exception>
#include <memory>
#include <vector>

#include "base/promise.h"
#include "client/core/utils/scheduling/scheduler.h"
#include "engine/scene/component.h"

namespace qs::device {

// A promise that is resolved once all routines in the batch have ended. It fails with the first failure among them.
class RoutineBatch final : public Promise<> {
 public:
  // Add counts one more routine; Release marks one as ended.
  void Add();
  void Release(std::exception_ptr failure = nullptr);

  // Keeps the batch pending until End, so that routines can be added.
  void Begin();
  void End();

 private:
  std::exception_ptr _firstFailure;
  int _counter = 0;
  bool _isTransacted = false;
};

// Runs the platform layer's routines and actions on the main thread: immediately if possible, otherwise in the next
// frame. Work submitted from inside its own routines and actions is queued.
class Scheduler final : public Component, public utils::IScheduler {
 public:
  static Scheduler& Instance();

  // Whether a failed routine is logged with its stack.
  static inline bool VerboseLog = true;

  bool IsMainThread() const override;
  void SubmitRoutine(Routine routine) override;
  void SubmitAction(Action action) override;

  // Main thread only, like all batch operations.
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
