#include "client/core/device/scheduler.h"

#include <utility>

#include "base/exception.h"
#include "base/log/log.h"
#include "base/main_thread.h"
#include "client/core/device/kernwell_singleton.h"
#include "client/core/utils/scheduling/deferred_call.h"
#include "engine/engine.h"

namespace qs::device {
namespace {

// Maximum passes per frame, because running work can submit more work.
constexpr int kMaxSwitchingDepth = 10;

// Runs only the items queued so far; items added meanwhile wait for the next pass.
template <class T, class Run>
bool RunWaiting(std::deque<T>& queue, Run run) {
  const std::size_t count = queue.size();
  for (std::size_t i = 0; i < count; ++i) {
    T next = std::move(queue.front());
    queue.pop_front();
    run(std::move(next));
  }
  return count > 0;
}

}  // namespace

void RoutineBatch::Add() {
  if (State() != PromiseState::Pending) throw InvalidOperationException("Already resolved");
  ++_counter;
}

void RoutineBatch::Release(std::exception_ptr failure) {
  if (!_firstFailure) _firstFailure = std::move(failure);
  if (--_counter > 0 || _isTransacted) return;
  _firstFailure ? ReportFail(_firstFailure) : Dispatch();
}

void RoutineBatch::Begin() {
  if (_isTransacted) throw InvalidOperationException("Double call");
  Add();
  _isTransacted = true;
}

void RoutineBatch::End() {
  if (!_isTransacted) throw InvalidOperationException("Not in transaction");
  _isTransacted = false;
  Release();
}

// Marks that the scheduler is running its own work. Steps can nest: a routine that ends may resume one waiting for it.
class Scheduler::Step {
 public:
  explicit Step(Scheduler& scheduler) : _scheduler(scheduler), _before(std::exchange(scheduler._isInStep, true)) {}
  ~Step() { _scheduler._isInStep = _before; }
  Step(const Step&) = delete;
  Step& operator=(const Step&) = delete;

 private:
  Scheduler& _scheduler;
  const bool _before;
};

Scheduler& Scheduler::Instance() {
  Engine::Current();  // throws if no engine is running
  return *KernwellSingleton::GetEngineComponentSingletonObject<Scheduler>(false);
}

void Scheduler::OnCreated() {
  GetAnchor();  // create it now: other threads may only copy it
  utils::BaseDeferredCall::Initialise(this);
}

bool Scheduler::IsMainThread() const { return MainThread::IsCurrent(); }

void Scheduler::SubmitRoutine(Routine routine) {
  if (IsMainThread()) return SubmitRoutine(std::move(routine), nullptr);
  MainThread::Post(
      {this, [this, routine = std::move(routine)]() mutable { _routines.push_back({std::move(routine)}); }});
}

void Scheduler::SubmitAction(Action action) {
  if (!action) return;
  if (!IsMainThread()) {
    MainThread::Post({this, [this, action = std::move(action)] { _actions.push_back(action); }});
  } else if (_isInStep) {
    _actions.push_back(std::move(action));
  } else {
    Run(action);
  }
}

void Scheduler::SubmitRoutine(Routine routine, std::shared_ptr<RoutineBatch> batch) {
  if (batch) batch->Add();
  RoutineAction submitted{std::move(routine), std::move(batch)};
  if (_isInStep) {
    _routines.push_back(std::move(submitted));
  } else {
    Start(std::move(submitted));
  }
}

std::shared_ptr<IPromise<>> Scheduler::SubmitRoutines(std::vector<Routine> routines) {
  const auto batch = Make<RoutineBatch>();
  batch->Begin();
  for (Routine& each : routines) SubmitRoutine(std::move(each), batch);
  batch->End();
  return batch;
}

void Scheduler::OnUpdate(float) {
  for (int pass = 0; pass < kMaxSwitchingDepth; ++pass) {
    if (!RunRoutines() && !RunActions()) return;
  }
}

bool Scheduler::RunRoutines() {
  return RunWaiting(_routines, [this](RoutineAction next) { Start(std::move(next)); });
}

bool Scheduler::RunActions() {
  return RunWaiting(_actions, [this](const Action& next) { Run(next); });
}

void Scheduler::Run(const Action& action) {
  const Step now(*this);
  action();
}

void Scheduler::Start(RoutineAction routine) { StartRoutine(InternalRoutine(std::move(routine))); }

Routine Scheduler::InternalRoutine(RoutineAction routine) {
  for (bool goesOn = true; goesOn;) {
    try {
      const Step now(*this);
      goesOn = routine.Co.Step();
    } catch (...) {
      const auto failure = std::current_exception();
      Log::Warn(this, "SCHEDULER EXCEPTION: {0}", VerboseLog ? FullTextOf(failure) : MessageOf(failure));
      if (routine.Batch) routine.Batch->Release(failure);
      throw;
    }
    if (goesOn) co_yield routine.Co.Current();
  }
  if (routine.Batch) routine.Batch->Release();
}

}  // namespace qs::device
