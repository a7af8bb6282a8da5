#pragma once

#include "base/container.h"

namespace qs::app {
class IUIStateModel;
}

namespace qs::views {

class IViewManager;

// Tells the state model which layers hold a view: from the moment at which one is on its way, until the end of the
// first frame without any. One that replaces another within a frame leaves no gap.
class ViewManagerUiStateBridge final : public Object {
 public:
  ViewManagerUiStateBridge();

 private:
  void ClearStatesOfEmptyLayers();

  IViewManager& _viewManager = Inject<IViewManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

}  // namespace qs::views
