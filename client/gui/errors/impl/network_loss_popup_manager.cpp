/*
 * Turns reachability events into a popup and a UI state that go on and off together. The popup
 * itself remembers whether it is open, so repeated events of the same kind change nothing.
 */
#include "client/gui/errors/impl/network_loss_popup_manager.h"

#include "base/log/log.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/network_reachability.h"
#include "client/gui/errors/impl/layer_popup.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/view_definitions.h"

namespace qs::errors {

NetworkLossPopupManager::NetworkLossPopupManager()
    : _popup(Make<LayerPopup>([](app::MainScene& scene) -> GameObject& { return *scene.NetworkStatusLayer; })) {
  // A popup that cannot be created must not leave the UI state switched on.
  _popup->Failed += {this, &NetworkLossPopupManager::Hide};
  Inject<network::INetworkReachability>().ReachabilityChanged +=
      {this, &NetworkLossPopupManager::OnReachabilityChanged};
}

void NetworkLossPopupManager::OnReachabilityChanged(bool isReachable) {
  Log::Debug(this, "Network Available? {0}", isReachable);
  if (isReachable && _popup->IsOpen()) Hide();
  if (!isReachable && !_popup->IsOpen()) Show();
}

void NetworkLossPopupManager::Show() {
  // Set before Open, which may fail at once and call Hide; in the other order the state would stay
  // true.
  _uiStateModel.UpdateState(app::UIState::NetworkLoss, true);
  _popup->Open(views::ViewDefinitions::NetworkLossPopup);
}

void NetworkLossPopupManager::Hide() {
  _popup->Destroy();
  _uiStateModel.UpdateState(app::UIState::NetworkLoss, false);
}

}  // namespace qs::errors
