#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/object.h"

namespace qs::popups {

class IHandler;

// Handlers in priority order. A handler may disable or destroy its batch during any call; the remaining handlers then
// do not receive that call.
class HandlerBatch final : public Object {
 public:
  // An enabled batch polls the new handler at once, but calls its Enable only when the batch is next enabled.
  void RegisterHandler(std::shared_ptr<IHandler> handler);

  // Also polls the handlers until one acts, at most once a frame. Exceptions from polling reach the caller.
  void EnableHandlers();
  void DisableHandlers();
  void Destroy();

 private:
  struct Entry {
    std::shared_ptr<IHandler> Handler;
    TypeKey Type;  // kept, because it is needed in every frame
  };

  void SetEnabled(bool isEnabled);
  void ExecutePendingActions();

  std::vector<Entry> _handlers;
  bool _isEnabled = false;
  std::int64_t _lastPassFrame = 0;
};

}  // namespace qs::popups
