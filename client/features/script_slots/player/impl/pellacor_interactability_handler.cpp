/*
 * Combines the client's permission to play with the state of the connection, and tells the game
 * when the result changes.
 */
#include "client/features/script_slots/player/impl/pellacor_interactability_handler.h"

#include <utility>

#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/script_slots/connection/pellacor_connectivity_handler.h"

namespace qs::script_slots {

PellacorInteractabilityHandler::PellacorInteractabilityHandler(
    std::shared_ptr<IPellacorMethods> methods, std::shared_ptr<PellacorConnectivityHandler> connectivity)
    : _methods(std::move(methods)), _connectivity(std::move(connectivity)) {
  _connectivity->ConnectionStatus().Bind(
      Callback<PellacorConnectionStatus>(this, &PellacorInteractabilityHandler::OnConnectionStatusChanged));
}

// The wish is stored even while disconnected, so it takes effect when the connection returns.
void PellacorInteractabilityHandler::SetInteractable(bool isInteractable) {
  _isInteractable = isInteractable;
  Update();
}

void PellacorInteractabilityHandler::Update() {
  const bool isConnected = _connectivity->ConnectionStatus().Value() == PellacorConnectionStatus::Connected;
  const bool isEnabled = _isInteractable && isConnected;
  // Sends changes only. Starting from enabled, a lost connection sends false; a
  // SetInteractable(false) after that sends nothing, and neither does the reconnection, until the
  // client allows play again and true is sent.
  if (std::exchange(_isGameEnabled, isEnabled) != isEnabled) _methods->SetEnabled(isEnabled);
}

}  // namespace qs::script_slots
