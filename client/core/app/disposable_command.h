#pragma once

#include <utility>

#include "base/cancellation.h"
#include "base/container.h"
#include "client/core/app/restart_manager.h"

namespace qs::app {

// Base class of a command whose running work must end on a soft restart. The command can be executed again afterwards.
class DisposableCommand : public Object {
 public:
  DisposableCommand() { Inject<IRestartNotifier>().RestartOccured += {this, &DisposableCommand::Dispose}; }

  // Ends the running work. Called on each soft restart.
  virtual void Dispose() { std::exchange(_disposed, {}).Cancel(); }

 protected:
  // Cancelled by the next call of Dispose. Get it before the first wait.
  CancellationToken Token() const { return _disposed.Token(); }

 private:
  CancellationSource _disposed;
};

}  // namespace qs::app
