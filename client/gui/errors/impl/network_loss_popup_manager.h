#pragma once

#include <memory>

#include "base/container.h"

namespace qs::app {
class IUIStateModel;
}

namespace qs::errors {

class LayerPopup;

// Covers the screen while the internet is unreachable. Soft restarts and other popups do not affect it.
class NetworkLossPopupManager final : public Object {
 public:
  NetworkLossPopupManager();

 private:
  void OnReachabilityChanged(bool isReachable);
  void Show();
  void Hide();

  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  const std::shared_ptr<LayerPopup> _popup;
};

}  // namespace qs::errors
