#pragma once

#include "base/callback.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"

namespace qs::utils {

// Calls back once a frame, from the next one on, until it is stopped or its host is destroyed.
class UpdateTimer {
 public:
  UpdateTimer(Component& host, Action callback);

  void Start();
  void Stop();

 private:
  const Handle<Component> _host;
  const Action _callback;
  RoutineHandle _routine;
};

}  // namespace qs::utils
