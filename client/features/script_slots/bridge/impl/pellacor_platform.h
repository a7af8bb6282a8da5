#pragma once

#include "base/object.h"
#include "client/features/script_slots/bridge/pellacor_platform.h"
#include "engine/scene/handle.h"

namespace qs::script_rendering {
class IPellacorConnection;
}

namespace qs::script_slots {

// Sets up the rendering layer for a new game. The call "destroyGame" removes the layer.
class PellacorPlatform final : public Object, public IPellacorPlatform {
 public:
  PellacorPlatform();

  std::string HandleCall(const std::string& name, const std::string& parameters) override;
  void SetEventCallback(EventCallback callback) override;
  void SendTouchEvent(float x, float y, TouchPhase phase) override;

 private:
  const Handle<script_rendering::IPellacorConnection> _connection;
};

}  // namespace qs::script_slots
