#pragma once

#include <string>

#include "base/event.h"
#include "engine/native/scene_message.h"
#include "engine/scene/component.h"

namespace qs::marketing {

// Receives the calls of the phone's Java classes, which know it by the name of its scene object.
class NotificationsBridge final : public Component, public ISceneMessageReceiver {
 public:
  static constexpr const char* kObjectName = "NotificationsBridge";

  Event<const std::string&, const std::string&> Called;  // the method and its argument

  void OnMessage(const std::string& method, const std::string& text) override { Called(method, text); }
};

}  // namespace qs::marketing
