#pragma once

#include "client/gui/views/interaction_manager.h"
#include "engine/scene/handle.h"

namespace qs::views {

// Shows the loading panel as long as it exists. A coroutine can hold it while it waits.
class LoadingProcess {
 public:
  LoadingProcess(IInteractionManager& interactions, bool isBlackBackgroundNeeded) : _interactions(&interactions) {
    interactions.BeginLoadingProcess(isBlackBackgroundNeeded);
  }
  LoadingProcess(const LoadingProcess&) = delete;
  ~LoadingProcess() {
    if (_interactions) _interactions->EndLoadingProcess();
  }

 private:
  const Handle<IInteractionManager> _interactions;  // the client's shutdown may destroy it first
};

}  // namespace qs::views
