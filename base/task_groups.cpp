/*
 * Collects task factories with progress weights and runs them as one task, all together or one by
 * one. Run copies the list and releases the lock before RunSteps, so a step may call Add without a
 * deadlock, and the addition counts only for later runs.
 */
#include "base/task_groups.h"

#include <ranges>

#include "base/progress/progress_aggregator.h"
#include "base/when_all.h"

namespace qs {

TaskGroup& TaskGroup::Add(AsyncOperationFactory<> taskFactory, std::optional<float> customNormalisedWeight) {
  const std::lock_guard lock(_lock);
  _taskFactories.emplace_back(std::move(taskFactory), customNormalisedWeight);
  return *this;
}

Task<> TaskGroup::Run(ProgressSink progress, CancellationToken token) const {
  std::vector<Step> steps;
  {
    const std::lock_guard lock(_lock);
    const float share = 1.0f / static_cast<float>(_taskFactories.size());
    // Factories added as A, B, C are handed on as C, B, A; without a custom weight, each of the
    // three gets 1/3.
    for (const auto& [start, weight] : std::views::reverse(_taskFactories)) {
      steps.push_back({start, weight.value_or(share)});
    }
  }
  return RunSteps(std::move(steps), std::move(progress), std::move(token));
}

Task<> ParallelTasks::RunSteps(std::vector<Step> steps, ProgressSink progress, CancellationToken token) const {
  token.ThrowIfCancelled();
  ProgressAggregator shares(std::move(progress));
  std::vector<Task<>> running;
  for (const Step& each : steps) running.push_back(each.Start(shares.Add(each.Weight), token));
  co_await WhenAll(std::move(running));
  token.ThrowIfCancelled();
}

Task<> SequentialTasks::RunSteps(std::vector<Step> steps, ProgressSink progress, CancellationToken token) const {
  token.ThrowIfCancelled();
  ProgressAggregator shares(std::move(progress));
  for (const Step& each : steps) {
    co_await each.Start(shares.Add(each.Weight), token);
    // Keeps the next step from starting after a cancellation; after the last step, it still makes
    // the group end as cancelled.
    token.ThrowIfCancelled();
  }
}

}  // namespace qs
