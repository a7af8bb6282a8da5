/*
 * Runs the queued stages one at a time, each as a sequential promise group whose completion starts
 * the next.
 */
#include "client/features/preloader/preloader_queue.h"

#include <algorithm>
#include <utility>

namespace qs::preloader {

void PreloaderQueue::Enqueue(float progress, Action onChainDone, std::vector<PromiseStarter> chain) {
  _loadingQueue.push_back({progress, std::move(chain), std::move(onChainDone)});
}

void PreloaderQueue::StartLoading() {
  if (_loadingQueue.empty()) throw InvalidOperationException("There is nothing to load.");
  _prevProgress = _nextProgress = _loadingQueue.front().Progress;
  UpdateProgress(_prevProgress);
  ProcessStage();
}

void PreloaderQueue::ProcessStage() {
  const LoadingStage& stage = _loadingQueue.front();
  // The local pointer keeps this group alive if Do completes at once and the next stage replaces
  // _promiseSequence.
  const auto group = _promiseSequence = Make<SequentialPromiseGroup>();
  _nextProgress = stage.Progress;
  group->Progress({this, &PreloaderQueue::OnStageProgress});
  for (const PromiseStarter& each : stage.Chain) group->Add(each, 1);
  group->Then(stage.OnChainDone)->Then({this, &PreloaderQueue::OnStageDone});
  group->Do();
}

void PreloaderQueue::OnStageProgress(float share) {
  // Between the marks 0.2 and 0.6, a share of 0.5 moves the bar to 0.4.
  UpdateProgress(_prevProgress + std::clamp(share, 0.0f, 1.0f) * (_nextProgress - _prevProgress));
}

void PreloaderQueue::OnStageDone() {
  _loadingQueue.pop_front();
  _prevProgress = _nextProgress;
  if (!_loadingQueue.empty()) ProcessStage();
}

void PreloaderQueue::Dispose() {
  // The member is cleared before the group is disposed, so a second call does nothing.
  if (const auto group = std::exchange(_promiseSequence, nullptr)) group->Dispose();
}

}  // namespace qs::preloader
