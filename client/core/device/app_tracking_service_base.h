#pragma once

#include <memory>
#include <utility>

#include "base/exception.h"
#include "base/object.h"
#include "base/time.h"

namespace qs::utils {
class IDeferredCallFactory;
}

namespace qs::device {

class IAdvertisingInfo;
class IAppTrackingManager;

// Holds the dependencies of a service that asks the player for tracking permission.
class AppTrackingServiceBase : public Object {
 public:
  // The first two arguments are null on a platform that lacks them.
  AppTrackingServiceBase(std::shared_ptr<IAdvertisingInfo> advertisingInfo,
                         std::shared_ptr<IAppTrackingManager> appTrackingManager,
                         std::shared_ptr<utils::IDeferredCallFactory> deferredCallFactory)
      : _advertisingInfo(std::move(advertisingInfo)),
        _appTrackingManager(std::move(appTrackingManager)),
        _deferredCallFactory(std::move(deferredCallFactory)) {
    if (!_deferredCallFactory) throw ArgumentException("Value cannot be null. (Parameter 'deferredCallFactory')");
  }

 protected:
  const TimeSpan _retryInterval = TimeSpan::FromSeconds(2);
  const std::shared_ptr<IAdvertisingInfo> _advertisingInfo;
  const std::shared_ptr<IAppTrackingManager> _appTrackingManager;
  const std::shared_ptr<utils::IDeferredCallFactory> _deferredCallFactory;
};

}  // namespace qs::device
