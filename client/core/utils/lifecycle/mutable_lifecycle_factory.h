#pragma once

#include "base/container.h"

namespace qs::kit {
class ITime;
}

namespace qs::utils {

class IDeferredCallFactory;

// Meant for lifecycles on the device's clock, but has no methods that create one. Features use ILifecycleFactory.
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
