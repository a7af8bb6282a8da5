/*
 * Creates lifecycles on the injected clock from two getters for the start and end times. Both
 * methods build the same Lifecycle; only the returned interface differs. The constructor runs
 * Init, so a new lifecycle already has its state and its waits.
 */
#pragma once

#include <memory>
#include <utility>

#include "base/container.h"
#include "client/core/utils/lifecycle/lifecycle.h"

namespace qs::utils {

class ILifecycleFactory {
 public:
  virtual ~ILifecycleFactory() = default;

  // For callers that only read the state and listen for changes.
  virtual std::shared_ptr<ILifecycle> Create(Lifecycle::TimeGetter getStartTime, Lifecycle::TimeGetter getEndTime) = 0;
  // For callers that notify the lifecycle when its times change.
  virtual std::shared_ptr<IMutableLifecycle> CreateMutable(Lifecycle::TimeGetter getStartTime,
                                                           Lifecycle::TimeGetter getEndTime) = 0;
};

class LifecycleFactory final : public Object, public ILifecycleFactory {
 public:
  std::shared_ptr<ILifecycle> Create(Lifecycle::TimeGetter getStartTime, Lifecycle::TimeGetter getEndTime) override {
    return CreateMutable(std::move(getStartTime), std::move(getEndTime));
  }
  std::shared_ptr<IMutableLifecycle> CreateMutable(Lifecycle::TimeGetter getStartTime,
                                                   Lifecycle::TimeGetter getEndTime) override {
    return Make<Lifecycle>(_serverTime, std::move(getStartTime), std::move(getEndTime));
  }

 private:
  // The ITime of this namespace, not the kit::ITime of MutableLifecycleFactory. Each lifecycle
  // holds its own reference, so it can outlive the factory.
  const std::shared_ptr<ITime> _serverTime = InjectShared<ITime>();
};

}  // namespace qs::utils
