#pragma once

#include "base/container.h"
#include "client/core/app/restart_manager.h"

namespace qs::app {

// Base class of a command whose running work must end on a soft restart. The command can be executed again afterwards.
class DisposableCommand : public Object {
 public:
  DisposableCommand() { Inject<IRestartNotifier>().RestartOccured += {this, &DisposableCommand::Dispose}; }

  // Ends the running work and its subscriptions. Called on each soft restart.
  virtual void Dispose() = 0;
};

}  // namespace qs::app
