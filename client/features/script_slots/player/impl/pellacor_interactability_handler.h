#pragma once

#include <memory>

#include "base/object.h"
#include "client/features/script_slots/pellacor_connection_status_listener.h"

namespace qs::script_slots {

class IPellacorMethods;
class PellacorConnectivityHandler;

// Disables the game while the client does not allow to play, and while the game's server cannot be reached.
class PellacorInteractabilityHandler final : public Object {
 public:
  PellacorInteractabilityHandler(std::shared_ptr<IPellacorMethods> methods,
                                 std::shared_ptr<PellacorConnectivityHandler> connectivity);

  // Whether the client allows to play.
  bool Interactable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable);

  void Dispose() { Retire(); }

 private:
  void OnConnectionStatusChanged(PellacorConnectionStatus) { Update(); }
  void Update();

  const std::shared_ptr<IPellacorMethods> _methods;
  const std::shared_ptr<PellacorConnectivityHandler> _connectivity;
  bool _isInteractable = true;
  bool _isGameEnabled = true;
};

}  // namespace qs::script_slots
