#pragma once

#include <functional>
#include <memory>

#include "base/event.h"
#include "base/time.h"
#include "base/token_source_utils.h"

namespace qs::utils {

class ITime;

enum class LifecycleState { Unknown, Pending, Running, Completed, Ended };

// A stretch of time in which something runs, on the game's clock. Start and end are asked for anew each time, since the
// server may move them.
class ILifecycle {
 public:
  virtual ~ILifecycle() = default;

  // On every change of state.
  Event<LifecycleState> StateChanged;
  // When it has ended, after StateChanged.
  Event<> Completed;

  virtual DateTime StartTime() const = 0;
  virtual DateTime EndTime() const = 0;
  // Both negative once passed.
  virtual TimeSpan UntilStart() const = 0;
  virtual TimeSpan UntilEnd() const = 0;
  // Nothing before the start; goes on after the end.
  virtual TimeSpan CurrentRunningTime() const = 0;
  TimeSpan TotalRunningTime() const { return EndTime() - StartTime(); }
  // From 0 at the start over 1 at the end.
  float PercentRunningTime() const;

  // As last refreshed, so it may lag behind the clock.
  virtual LifecycleState State() const = 0;
  bool IsCompleted() const { return State() == LifecycleState::Ended; }

  // What the clock says now.
  bool IsPending() const { return UntilStart() > TimeSpan(); }
  bool IsInProgress() const { return !IsPending() && !IsEnded(); }
  bool IsEnded() const { return UntilEnd() <= TimeSpan(); }

  // Ends its events. The state stays.
  virtual void Dispose() = 0;
};

class IMutableLifecycle : public ILifecycle {
 public:
  // To be called again when start or end have changed.
  virtual void Init() = 0;

  // To the state that the clock says, or to another one.
  virtual void RefreshState() = 0;
  virtual void RefreshState(LifecycleState state) = 0;

  // Lets the state change by itself at the start and at the end. The waits follow the engine's time scale.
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
