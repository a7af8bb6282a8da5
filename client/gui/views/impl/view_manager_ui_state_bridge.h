#pragma once

#include "base/container.h"

namespace qs::app {
class IUIStateModel;
}

namespace qs::views {

class IViewManager;

// Reports to the UI state model which layers hold a view: from when a view starts loading until the end of the first
// frame without one. Replacing a view within a frame therefore leaves no gap.
class ViewManagerUiStateBridge final : public Object {
 public:
  ViewManagerUiStateBridge();

 private:
  void ClearStatesOfEmptyLayers();

  IViewManager& _viewManager = Inject<IViewManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

}  // namespace qs::views
