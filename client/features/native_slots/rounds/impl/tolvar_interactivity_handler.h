#pragma once

#include <memory>

#include "base/object.h"

namespace qs::native_slots {

class ITolvarMethods;
class TolvarSpinServerHandler;

// Disables the game while the client does not allow play, and while a round that has been shown is not settled yet.
class TolvarInteractivityHandler final : public Object {
 public:
  TolvarInteractivityHandler(std::shared_ptr<TolvarSpinServerHandler> spinServerHandler,
                             std::shared_ptr<ITolvarMethods> methods);

  // Whether the client allows play.
  bool Interactable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable);

  void Dispose() { Retire(); }

 private:
  void SendEnabled();

  const std::shared_ptr<TolvarSpinServerHandler> _spinServerHandler;
  const std::shared_ptr<ITolvarMethods> _methods;
  bool _isInteractable = true;
};

}  // namespace qs::native_slots
