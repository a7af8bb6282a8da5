#pragma once

#include "base/event.h"
#include "engine/scene/component.h"

namespace qs::utils {

// Forwards one scene object's lifecycle events to code outside the scene.
class IEngineHost {
 public:
  virtual ~IEngineHost() = default;

  Event<> Awoke;
  Event<> Started;
  Event<> Updated;
  Event<> FixedUpdated;
  Event<> LateUpdated;
  Event<> OnDestroyed;
  Event<bool> ApplicationPaused;  // true when the application goes to the background
};

class EngineHost final : public Component, public IEngineHost {
  void OnCreated() override { Awoke(); }
  void OnStart() override { Started(); }
  void OnUpdate(float) override { Updated(); }
  void OnFixedUpdate(float) override { FixedUpdated(); }
  void OnLateUpdate() override { LateUpdated(); }
  void OnDestroyed() override { IEngineHost::OnDestroyed(); }
  void OnApplicationPause(bool paused) override { ApplicationPaused(paused); }
};

}  // namespace qs::utils
