#include "client/core/device/impl/never_sleep_service.h"

#include "api/init/records.h"
#include "base/log/log.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/network/data_router.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::device {

using api::init::IInitData;

void NeverSleepService::Initialize() { _dataRouter.Subscribe<IInitData>({this, &NeverSleepService::OnInitData}); }

void NeverSleepService::OnInitData(const std::shared_ptr<IInitData>& data) {
  auto& device = qs::Platform::Get<IDevice>();
  if (device.Facts.Platform != RuntimePlatform::Android) return;
  if (app::AnrsNeverSleepAbExperiment::EnableNeverSleep(data->AbTesting)) {
    device.SetSleepTimeout(IDevice::kNeverSleep);
    Log::Debug(nullptr, "Screen dimming: never sleep requested");
  } else {
    device.SetSleepTimeout(IDevice::kSystemSleep);
    Log::Debug(nullptr, "Screen dimming: respect system settings");
  }
}

}  // namespace qs::device
