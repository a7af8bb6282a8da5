#pragma once

#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "engine/scene/component.h"

namespace qs::utils {

class IVirtualEngine : public IEngineLifecycle, public IRoutineRunner {};

// The component that implements IVirtualEngine; it survives scene changes. Listeners must use the interface, because
// the hooks here hide its events of the same name.
class VirtualEngine final : public Component, public IVirtualEngine {
 public:
  RoutineHandle StartRoutine(Routine routine) override { return Component::StartRoutine(std::move(routine)); }
  void StopRoutine(const RoutineHandle& routine) override { Component::StopRoutine(routine); }

 private:
  void OnCreated() override;
  void OnStart() override { IEngineLifecycle::OnStart(); }
  void OnUpdate(float seconds) override { IEngineLifecycle::OnUpdate(seconds); }
  void OnLateUpdate() override { IEngineLifecycle::OnLateUpdate(); }
  void OnApplicationQuit() override { OnQuit(); }
  void OnApplicationPause(bool paused) override { OnPause(paused); }
  void OnApplicationFocus(bool focused) override { OnFocus(focused); }
};

// For code that is not created by a container.
class EngineHelper {
 public:
  static constexpr const char* kHostObjectName = "Orvane.Vantor.VirtualEngine";

  // Created on first use, on the root object named kHostObjectName.
  static IVirtualEngine& Instance();
};

}  // namespace qs::utils
