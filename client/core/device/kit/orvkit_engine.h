#pragma once

#include <deque>
#include <mutex>

#include "client/core/device/kit/engine.h"
#include "engine/scene/component.h"

namespace qs::kit {

// The device kits' engine facade: it brings their native callbacks to the main thread and hosts their routines.
class OrvKitEngine final : public Component, public IEngineAsyncRunner, public IEngineLifecycle {
 public:
  static constexpr const char* kHostObjectName = "Orvane.OrvKit.VirtualEngine.Engine";

  // The first call creates it and must be on the main thread; the composition makes that call.
  static OrvKitEngine& Instance();

  // In a struct, because the component's hooks have the same names.
  struct {
    LockedEvent<> OnStart;        // before its first frame
    LockedEvent<float> OnUpdate;  // the frame's duration in seconds
    LockedEvent<> OnLateUpdate;
    LockedEvent<> OnQuit;
  } Events;

  void RunOnMainThread(Action action) override;
  using IEngineAsyncRunner::RunRoutine;
  std::shared_ptr<IAbortHandle> RunRoutine(std::function<Routine()> makeRoutine) override;

 private:
  void OnCreated() override;
  void OnStart() override;
  void OnUpdate(float seconds) override;
  void OnLateUpdate() override;
  void OnApplicationQuit() override;
  void OnApplicationPause(bool paused) override;

  Action TakeQueuedAction();

  std::mutex _lock;
  std::deque<Action> _mainThreadTasks;
};

}  // namespace qs::kit
