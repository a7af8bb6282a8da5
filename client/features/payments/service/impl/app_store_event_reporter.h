#pragma once

#include <string>

#include "base/container.h"

namespace qs::analytics {
class IAnalyticsEventService;
}

namespace qs::payments {

class IAppStore;

// Reports the purchases and resumptions of the platform's store to the backend's event log.
class AppStoreEventReporter final : public Object {
 public:
  AppStoreEventReporter();

 private:
  void Report(const std::string& actionType, const std::string& itemType, const std::string& itemId) const;

  IAppStore& _appStore = Inject<IAppStore>();
  analytics::IAnalyticsEventService& _analytics = Inject<analytics::IAnalyticsEventService>();
};

}  // namespace qs::payments
