#pragma once

#include "base/container.h"

namespace qs::kit {
class ITime;
}

namespace qs::utils {

class IDeferredCallFactory;

// For lifecycles on the device's own clock. It offers none: those that features use come from ILifecycleFactory.
class IMutableLifecycleFactory {
 public:
  virtual ~IMutableLifecycleFactory() = default;
};

class MutableLifecycleFactory final : public Object, public IMutableLifecycleFactory {
 private:
  const std::shared_ptr<kit::ITime> _time = InjectShared<kit::ITime>();
  const std::shared_ptr<IDeferredCallFactory> _deferredCallFactory = InjectShared<IDeferredCallFactory>();
};

}  // namespace qs::utils
