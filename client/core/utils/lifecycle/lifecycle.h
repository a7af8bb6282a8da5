#pragma once

#include <functional>
#include <memory>

#include "base/event.h"
#include "base/time.h"
#include "base/token_source_utils.h"

namespace qs::utils {

class ITime;

enum class LifecycleState { Unknown, Pending, Running, Completed, Ended };

// A period of time on the game clock. The start and end times are read again on each use, because the server may change
// them.
class ILifecycle {
 public:
  virtual ~ILifecycle() = default;

  // On every change of state.
  Event<LifecycleState> StateChanged;
  // Raised when the period ends, after StateChanged.
  Event<> Completed;

  virtual DateTime StartTime() const = 0;
  virtual DateTime EndTime() const = 0;
  // Both are negative once that time has passed.
  virtual TimeSpan UntilStart() const = 0;
  virtual TimeSpan UntilEnd() const = 0;
  // Zero before the start; keeps growing after the end.
  virtual TimeSpan CurrentRunningTime() const = 0;
  TimeSpan TotalRunningTime() const { return EndTime() - StartTime(); }
  // 0 at the start, 1 at the end, and above 1 afterwards.
  float PercentRunningTime() const;

  // The state at the last refresh, so it may lag behind the clock.
  virtual LifecycleState State() const = 0;
  bool IsCompleted() const { return State() == LifecycleState::Ended; }

  // These read the clock instead of the stored state.
  bool IsPending() const { return UntilStart() > TimeSpan(); }
  bool IsInProgress() const { return !IsPending() && !IsEnded(); }
  bool IsEnded() const { return UntilEnd() <= TimeSpan(); }

  // Stops raising events. The state keeps its value.
  virtual void Dispose() = 0;
};

class IMutableLifecycle : public ILifecycle {
 public:
  // Call again whenever the start or end time changes.
  virtual void Init() = 0;

  // Sets the state from the clock, or to the given value.
  virtual void RefreshState() = 0;
  virtual void RefreshState(LifecycleState state) = 0;

  // Schedules the state changes at the start and at the end. The delays follow the engine's time scale.
  virtual void ScheduleStateChangeEvents() = 0;
  virtual void TeardownStateEvents() = 0;
};

// Main thread only.
class Lifecycle final : public Object, public IMutableLifecycle {
 public:
  using TimeGetter = std::function<DateTime()>;

  Lifecycle(std::shared_ptr<ITime> time, TimeGetter getStartTime, TimeGetter getEndTime);
  ~Lifecycle() override { TeardownStateEvents(); }

  DateTime StartTime() const override { return _getStartTime(); }
  DateTime EndTime() const override { return _getEndTime(); }
  TimeSpan UntilStart() const override;
  TimeSpan UntilEnd() const override;
  TimeSpan CurrentRunningTime() const override;
  LifecycleState State() const override { return _state; }
  void Dispose() override;

  void Init() override;
  void RefreshState() override;
  void RefreshState(LifecycleState state) override;
  void ScheduleStateChangeEvents() override;
  void TeardownStateEvents() override;

 private:
  const std::shared_ptr<ITime> _time;
  const TimeGetter _getStartTime;
  const TimeGetter _getEndTime;
  TokenSourceUtils::Source _waitForStart;
  TokenSourceUtils::Source _waitForEnd;
  LifecycleState _state = LifecycleState::Unknown;
};

}  // namespace qs::utils
