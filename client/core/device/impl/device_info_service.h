#pragma once

#include "base/container.h"
#include "client/core/device/device_info_service.h"

namespace qs::analytics {
class IAnalyticsEventService;
}
namespace qs::api::device {
class IDeviceApi;
}

namespace qs::device {

class IDeviceDataProvider;

class DeviceInfoService final : public Object, public IDeviceInfoService {
 public:
  Task<> SendDeviceInfo(CancellationToken cancellation) override;
  Task<> SendAppStoreId(CancellationToken cancellation) override;

 private:
  api::device::IDeviceApi& _api = Inject<api::device::IDeviceApi>();
  IDeviceDataProvider& _device = Inject<IDeviceDataProvider>();
  analytics::IAnalyticsEventService& _analytics = Inject<analytics::IAnalyticsEventService>();
};

}  // namespace qs::device
