#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/object.h"

namespace qs::popups {

class IHandler;

// Handlers in the order of their priority. A handler may disable or destroy its batch from inside any call: those after
// it are then left alone.
class HandlerBatch final : public Object {
 public:
  // An enabled batch asks it from now on, but enables it only with the next change.
  void RegisterHandler(std::shared_ptr<IHandler> handler) { _handlers.push_back(std::move(handler)); }

  // Also asks the handlers in turn until one acts, once a frame at most. What that one throws reaches the caller.
  void EnableHandlers();
  void DisableHandlers();
  void Destroy();

 private:
  void SetEnabled(bool isEnabled);
  void ExecutePendingActions();

  std::vector<std::shared_ptr<IHandler>> _handlers;
  bool _isEnabled = false;
  std::int64_t _lastPassFrame = 0;
};

}  // namespace qs::popups
