/*
 * Runs a list of promise-returning steps as one promise, either one after another or all together.
 * Add queues the steps; Do sums their weights, starts the work and subscribes to each started
 * step. The callbacks keep the group alive and drive it: they scale a step's progress to its
 * share, pass on a failure and dispatch the group after the last step. Add steps before Do, which
 * computes the total only once.
 */
#include "base/promise_group.h"

#include <limits>

namespace qs {

std::shared_ptr<IPromiseGroup> IPromiseGroup::Add(PromiseStarter start, float progressWeight) {
  _steps.push_back({std::move(start), progressWeight});
  return Self(this);
}

std::shared_ptr<IPromiseGroup> IPromiseGroup::Add(PromiseStarter start, bool condition, float progressWeight) {
  if (State() != PromiseState::Pending) throw PromiseSequenceDispatchedException();
  return condition ? Add(std::move(start), progressWeight) : Self(this);
}

// Falls back to 1 when there are no steps or the weights add up to zero, since callers divide by
// the result.
float IPromiseGroup::TotalWeight() const {
  float total = 0;
  for (const Step& each : _steps) total += each.Weight;
  return total > std::numeric_limits<float>::denorm_min() ? total : 1;
}

std::shared_ptr<IPromise<>> SequentialPromiseGroup::Do() {
  const auto self = Self(this);
  _totalWeight = TotalWeight();
  RunNext();
  return self;
}

void SequentialPromiseGroup::RunNext() {
  if (State() == PromiseState::Failed) return;
  if (_steps.empty()) {
    ReportProgress(1);
    Dispatch();
    return;
  }
  const Step next = std::move(_steps.front());
  _steps.pop_front();
  // Weights 1 and 3 give shares 0.25 and 0.75, so the second step at half reports 0.25 + 0.75 *
  // 0.5 = 0.625.
  const float share = next.Weight / _totalWeight;
  const auto step = next.Start();
  const auto self = Self(this);
  step->Then([self, share] {
    self->_completedProgress += share;
    self->ReportProgress(self->_completedProgress);
    self->RunNext();
  });
  step->Progress([self, share](float progress) { self->ReportProgress(self->_completedProgress + share * progress); });
  step->Fail([self](std::exception_ptr failure) { self->ReportFail(std::move(failure)); });
}

void SequentialPromiseGroup::Dispose() {
  // Held until the end because destroying the dropped starters may release the last other
  // reference to the group.
  const auto self = Self(this);
  const auto dropped = std::exchange(_steps, {});
  IPromiseGroup::Dispose();
}

std::shared_ptr<IPromise<>> ParallelPromiseGroup::Do() {
  const auto self = Self(this);
  _totalWeight = TotalWeight();
  const auto steps = std::exchange(_steps, {});
  if (steps.empty()) {
    ReportProgress(1);
    Dispatch();
    return self;
  }

  std::vector<std::shared_ptr<IPromise<>>> started;
  for (const Step& each : steps) started.push_back(each.Start());
  // Progress entries and the count are complete before any callback is attached, so a step that is
  // already fulfilled cannot bring the count to zero early.
  for (std::size_t i = 0; i < started.size(); ++i) {
    _running.push_back({steps[i].Weight, started[i]->CurrentProgress()});
  }
  _unfinished = static_cast<int>(started.size());
  for (std::size_t i = 0; i < started.size(); ++i) Follow(i, *started[i]);
  return self;
}

// The group does not own its steps: each running step owns the group, so that would be a cycle.
void ParallelPromiseGroup::Follow(std::size_t index, IPromise<>& step) {
  const auto self = Self(this);
  step.Then([self, index] {
    self->_running[index].Progress = 1;
    // Dispose leaves the count at 0, so a late step takes it to -1 and returns here.
    if (--self->_unfinished != 0) return;
    self->ReportProgress(1);
    self->Dispatch();
  });
  step.Progress([self, index](float progress) {
    self->_running[index].Progress = progress;
    self->ReportSum();
  });
  step.Fail([self](std::exception_ptr failure) { self->ReportFail(std::move(failure)); });
}

void ParallelPromiseGroup::ReportSum() {
  float sum = 0;
  for (const Running& each : _running) sum += each.Progress * each.Weight;
  ReportProgress(sum / _totalWeight);
}

void ParallelPromiseGroup::Dispose() {
  _unfinished = 0;  // so that the steps that still run never complete it
  IPromiseGroup::Dispose();
}

}  // namespace qs
