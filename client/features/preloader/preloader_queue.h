#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "base/promise_group.h"

namespace qs::preloader {

// Loads in stages. Each stage is a chain of promises that advances the bar to its own mark. Stops at the first failure.
class PreloaderQueue final : public Object {
 public:
  Callback<float> UpdateProgress;

  void Enqueue(float progress, std::vector<PromiseStarter> chain) { Enqueue(progress, nullptr, std::move(chain)); }
  void Enqueue(float progress, Action onChainDone, std::vector<PromiseStarter> chain);

  // The bar starts at the first stage's mark. Throws InvalidOperationException if there are no stages.
  void StartLoading();
  void Dispose();

  // The stage that runs, or that ran last.
  const std::shared_ptr<SequentialPromiseGroup>& PromiseSequence() const { return _promiseSequence; }

 private:
  struct LoadingStage {
    float Progress;
    std::vector<PromiseStarter> Chain;
    Action OnChainDone;
  };

  void ProcessStage();
  void OnStageProgress(float share);
  void OnStageDone();

  std::deque<LoadingStage> _loadingQueue;
  std::shared_ptr<SequentialPromiseGroup> _promiseSequence;
  float _prevProgress = 0;
  float _nextProgress = 0;
};

}  // namespace qs::preloader
