#pragma once

#include "base/container.h"
#include "client/core/analytics/analytics_event_factory.h"

namespace qs::device {
class IDeviceDataProvider;
}

namespace qs::analytics {

class ICoinBalanceProvider;

// Adds the device and the player's coin balance to every event.
class AnalyticsEventFactory final : public Object, public IAnalyticsEventFactory {
 public:
  EventData Create(std::string actionType, EventData::Text itemType, EventData::Text itemId) override;

 private:
  device::IDeviceDataProvider& _deviceDataProvider = Inject<device::IDeviceDataProvider>();
  ICoinBalanceProvider& _balance = Inject<ICoinBalanceProvider>();
};

}  // namespace qs::analytics
