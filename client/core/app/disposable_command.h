#pragma once

#include "base/container.h"
#include "client/core/app/restart_manager.h"

namespace qs::app {

// Base class of a command that must stop on a soft restart.
class DisposableCommand : public Object {
 public:
  DisposableCommand() { _restartNotifier.RestartOccured += {this, &DisposableCommand::Dispose}; }

  // Removes the command's subscriptions. Also called on a soft restart. An override must call the base method last.
  virtual void Dispose() { _restartNotifier.RestartOccured -= {this, &DisposableCommand::Dispose}; }

 private:
  IRestartNotifier& _restartNotifier = Inject<IRestartNotifier>();
};

}  // namespace qs::app
