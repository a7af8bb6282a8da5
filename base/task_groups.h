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

  // From any thread. The operation starts in Run, anew each time.
  TaskGroup& Add(AsyncOperationFactory<> taskFactory, std::optional<float> customNormalisedWeight = {});

  Task<> Run(ProgressSink progress = nullptr, CancellationToken token = {}) const;

 protected:
  struct Step {
    AsyncOperationFactory<> Start;
    float Weight;
  };

 private:
  // A coroutine that outlives the group.
  virtual Task<> RunSteps(std::vector<Step> steps, ProgressSink progress, CancellationToken token) const = 0;

  mutable std::mutex _lock;
  std::vector<std::pair<AsyncOperationFactory<>, std::optional<float>>> _taskFactories;
};

// Starts all at once, the one added last first. The first failure ends the group, while the other operations run on.
class ParallelTasks final : public TaskGroup {
  Task<> RunSteps(std::vector<Step> steps, ProgressSink progress, CancellationToken token) const override;
};

// Runs one after another, beginning with the one added last. After a failure no other starts.
class SequentialTasks final : public TaskGroup {
  Task<> RunSteps(std::vector<Step> steps, ProgressSink progress, CancellationToken token) const override;
};

}  // namespace qs
