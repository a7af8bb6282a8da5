#pragma once

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::native_slots {

// Loads the native engine's library off the main thread, before the first game needs it.
class ITolvarLibrariesPrewarmOperationFactory {
 public:
  virtual ~ITolvarLibrariesPrewarmOperationFactory() = default;
  virtual bool EnablePrewarm() const = 0;
  virtual void SetEnablePrewarm(bool isEnabled) = 0;
  // Completes at once if the prewarm is disabled or the library is loaded already.
  virtual Task<> Get(CancellationToken cancellation) = 0;
};

}  // namespace qs::native_slots
