#pragma once

namespace qs::native_slots {

// Loads the native engine's library off the main thread, before the first game needs it.
class ITolvarLibrariesPrewarmOperationFactory {
 public:
  virtual ~ITolvarLibrariesPrewarmOperationFactory() = default;
  virtual void SetEnablePrewarm(bool isEnabled) = 0;
};

}  // namespace qs::native_slots
