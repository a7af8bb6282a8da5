#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/disposable_promise.h"

namespace qs {

class PromiseSequenceDispatchedException : public ExceptionOf<PromiseSequenceDispatchedException> {
 public:
  PromiseSequenceDispatchedException() : ExceptionOf("Dispatch should not be called") {}
};

// Starts some work and returns its promise. Wraps a function, or a method of an object that it keeps alive.
class PromiseStarter {
 public:
  template <class F>
    requires std::is_invocable_r_v<std::shared_ptr<IPromise<>>, F&>
  PromiseStarter(F start) : _start(std::move(start)) {}

  template <class T, class Method>
    requires std::is_invocable_r_v<std::shared_ptr<IPromise<>>, Method, T&>
  PromiseStarter(T* target, Method method)
      : _start([target, method, alive = Self(target)] { return (target->*method)(); }) {}

  std::shared_ptr<IPromise<>> operator()() const { return _start(); }

 private:
  std::function<std::shared_ptr<IPromise<>>()> _start;
};

// One promise for several steps. It is fulfilled when all steps are, and fails when the first step fails. Its progress
// is the weighted progress of the steps. A started group stays alive while its steps run.
//
//   return Make<SequentialPromiseGroup>()
//       ->Add({this, &Shop::LoadOffers}, 1)
//       ->Add({this, &Shop::LoadPictures}, 3)
//       ->Do();
class IPromiseGroup : public DisposablePromise<> {
 public:
  std::shared_ptr<IPromiseGroup> Add(PromiseStarter start, float progressWeight);

  // Adds the step only if `condition` is true. Throws PromiseSequenceDispatchedException if the group is resolved.
  std::shared_ptr<IPromiseGroup> Add(PromiseStarter start, bool condition, float progressWeight);

  // Starts the steps. Call it only once per group.
  virtual std::shared_ptr<IPromise<>> Do() = 0;

 protected:
  struct Step {
    PromiseStarter Start;
    float Weight;
  };

  float TotalWeight() const;

  std::deque<Step> _steps;
};

// Starts each step when the one before it is fulfilled.
class SequentialPromiseGroup final : public IPromiseGroup {
 public:
  std::shared_ptr<IPromise<>> Do() override;
  void Dispose() override;

 private:
  void RunNext();

  float _totalWeight = 1;
  float _completedProgress = 0;
};

// Starts all steps at once.
class ParallelPromiseGroup final : public IPromiseGroup {
 public:
  std::shared_ptr<IPromise<>> Do() override;
  void Dispose() override;

 private:
  struct Running {
    float Weight;
    float Progress;
  };

  void Follow(std::size_t index, IPromise<>& step);
  void ReportSum();

  std::vector<Running> _running;
  float _totalWeight = 1;
  int _unfinished = 0;
};

}  // namespace qs
