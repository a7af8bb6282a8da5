#pragma once

#include "base/container.h"
#include "client/core/app/restart_manager.h"

namespace qs::app {

// The base of a command that must not go on after a soft restart.
class DisposableCommand : public Object {
 public:
  DisposableCommand() { _restartNotifier.RestartOccured += {this, &DisposableCommand::Dispose}; }

  // Takes back what the command listens to. Also happens on a soft restart. An override calls the base at its end.
  virtual void Dispose() { _restartNotifier.RestartOccured -= {this, &DisposableCommand::Dispose}; }

 private:
  IRestartNotifier& _restartNotifier = Inject<IRestartNotifier>();
};

}  // namespace qs::app
