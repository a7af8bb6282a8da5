#pragma once

#include "client/gui/views/impl/view_manager_ui_state_bridge.h"

namespace qs::views {

// Makes the UI state track which layers show a view, as it does in the client.
inline void StartUiStateBridge(Container& container) {
  container.KeepAlive(container.Create<ViewManagerUiStateBridge>());
}

}  // namespace qs::views
