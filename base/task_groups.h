#pragma once

#include <mutex>
#include <optional>
#include <utility>
#include <vector>

#include "base/async_operation.h"

namespace qs {

// Several operations that run as one. Each counts for an equal share of the progress unless it has its own weight.
//
//   ParallelTasks loading;
//   loading.Add(LoadSounds).Add(LoadPictures, 0.8f);
//   co_await loading.Run(progress, token);
class TaskGroup {
 public:
  virtual ~TaskGroup() = default;

  // Thread-safe. Each call to Run starts the operation again.
  TaskGroup& Add(AsyncOperationFactory<> taskFactory, std::optional<float> customNormalisedWeight = {});

  Task<> Run(ProgressSink progress = nullptr, CancellationToken token = {}) const;

 protected:
  struct Step {
    AsyncOperationFactory<> Start;
    float Weight;
  };

 private:
  // A coroutine that may outlive the group, so it must not use members.
  virtual Task<> RunSteps(std::vector<Step> steps, ProgressSink progress, CancellationToken token) const = 0;

  mutable std::mutex _lock;
  std::vector<std::pair<AsyncOperationFactory<>, std::optional<float>>> _taskFactories;
};

// Starts all operations at once, the last added first. The first failure ends the group; the others keep running.
class ParallelTasks final : public TaskGroup {
  Task<> RunSteps(std::vector<Step> steps, ProgressSink progress, CancellationToken token) const override;
};

// Runs the operations one after another, the last added first. Stops at the first failure.
class SequentialTasks final : public TaskGroup {
  Task<> RunSteps(std::vector<Step> steps, ProgressSink progress, CancellationToken token) const override;
};

}  // namespace qs
