#pragma once

namespace qs::popups {

// Opens a feature's popup without the player asking for it. Its batch polls the handlers in order whenever popups may
// be shown.
class IHandler {
 public:
  virtual ~IHandler() = default;

  // Performs the pending action, if any. Returns true if there was one, which ends this pass of the batch.
  virtual bool TryExecuteAction() = 0;
  // Subscribe to events in Enable, and unsubscribe in Disable.
  virtual void Enable() {}
  virtual void Disable() {}
  // The last call that a handler receives.
  virtual void Destroy() {}
};

}  // namespace qs::popups
