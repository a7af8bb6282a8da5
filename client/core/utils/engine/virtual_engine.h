#pragma once

#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "engine/scene/component.h"

namespace qs::utils {

class IVirtualEngine : public IEngineLifecycle, public IRoutineRunner {};

// The component behind it; it survives changes of the scene. Listeners use the interface, since its events are named
// like the hooks here.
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

// For code that no container makes.
class EngineHelper {
 public:
  static constexpr const char* kHostObjectName = "Orvane.Vantor.VirtualEngine";

  // Made when first asked for, on the root object of that name.
  static IVirtualEngine& Instance();
};

}  // namespace qs::utils
