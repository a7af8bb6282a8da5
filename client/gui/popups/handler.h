#pragma once

namespace qs::popups {

// Opens a popup of its feature when nobody asked for one. The batch that it is in asks it in turn, whenever popups may
// be shown.
class IHandler {
 public:
  virtual ~IHandler() = default;

  // Does what there is to do. True when there was something: then no other handler has its turn in this pass.
  virtual bool TryExecuteAction() = 0;
  // The time to subscribe to what it waits for, and to unsubscribe.
  virtual void Enable() {}
  virtual void Disable() {}
  // The last call.
  virtual void Destroy() {}
};

}  // namespace qs::popups
