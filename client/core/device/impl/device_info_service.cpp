#include "client/core/device/impl/device_info_service.h"

#include "api/device/client.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/device/device_data_provider.h"
#include "engine/device/device.h"
#include "engine/device/preferences.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs::device {
namespace {

constexpr const char* kFbAppAttr = "fbAppAttribution";  // written by the application's native layer
constexpr int kFbAttributionIdWaitTime = 2500;          // milliseconds

using Entries = OrderedMap<std::string, Json>;

Json Value(const DeviceDetails::Fact& fact) { return fact ? Json(*fact) : Json(); }

Entries DescribeAndroid(const IDeviceDataProvider& device) {
  const DeviceDetails& details = device.Details;
  const auto& appSet = details.AppSetIdInfo;
  return {
      {"device_id", device.DeviceId()},
      {"board", Value(details.Board)},
      {"brand", Value(details.Brand)},
      {"cpu_abi", Value(details.CpuAbi)},
      {"device", Value(details.Device)},
      {"manufacturer", Value(details.Manufacturer)},
      {"model", device.DeviceHighLevel()},
      {"product", Value(details.Product)},
      {"android_id", Value(details.AndroidId)},
      {"language", device.SystemLanguage()},
      {"device_id_three", Value(device.ThirdDeviceId())},
      {"gpu_renderer", Value(details.GPURenderer)},
      {"gpu_version", Value(details.GPUVersion)},
      {"gpu_vendor", Value(details.GPUVendor)},
      {"manufacturer_chip_info", Value(details.ManufacturerChipInfo)},
      {"model_chip_info", Value(details.ModelChipInfo)},
      {"total_ram", Value(details.TotalRam)},
      {"google_play_services_apk_version", Value(details.GooglePlayServicesVersion)},
      {"arm_variant_key", Value(details.ArmVariants)},
      {"webview_package_details", Value(details.WebViewPackageDetails)},
      {"media_performance_class", Value(details.MediaPerformanceClass)},
      {"app_set_id", appSet ? appSet->AppSetId : ""},
      {"scope", appSet ? std::to_string(appSet->Scope) : ""},
  };
}

Entries DescribeIPhone(const DeviceDetails& details) {
  return {
      {"device_family", Value(details.DeviceFamily)}, {"device_model", Value(details.DeviceModel)},
      {"ios_name", Value(details.IOSName)},           {"ios_version", Value(details.IOSVersion)},
      {"gpu_info", Value(details.GPUInfo)},
  };
}

Entries Describe(const IDeviceDataProvider& device) {
  switch (qs::Platform::Get<IDevice>().Facts.Platform) {
    case RuntimePlatform::Android:
      return DescribeAndroid(device);
    case RuntimePlatform::IPhone:
      return DescribeIPhone(device.Details);
    default:
      return {};
  }
}

std::string ReadAttributionId() { return qs::Platform::Get<IPreferences>().GetText(kFbAppAttr); }

// The native layer may still be fetching the id.
Task<std::string> WaitForAttributionId(CancellationToken cancellation) {
  auto& log = qs::Platform::Get<IEngineLog>();
  std::string id = ReadAttributionId();
  if (id.empty()) {
    log.Info("There is no fbAppAttribution in the preferences, perhaps not yet. Reading it again in 2500 ms.");
    co_await Delay(TimeSpan::FromMilliseconds(kFbAttributionIdWaitTime), cancellation);
    id = ReadAttributionId();
  }
  if (id.empty()) {
    log.Warning("There is still no fbAppAttribution in the preferences.");
  } else {
    log.Info("Read fbAppAttribution from the preferences.");
  }
  co_return id;
}

}  // namespace

Task<> DeviceInfoService::SendDeviceInfo(CancellationToken cancellation) {
  api::device::SaveDeviceInfoRequest request{.DeviceHighLevel = _device.DeviceHighLevel(),
                                             .DeviceOs = _device.DeviceOs(),
                                             .ScreenSize = _device.Details.ScreenSize,
                                             .DeviceInfo = Describe(_device)};
  request.FbAttributionId = co_await WaitForAttributionId(cancellation);
  co_await _api.SaveDeviceInfo(std::move(request), cancellation);
}

Task<> DeviceInfoService::SendAppStoreId(CancellationToken cancellation) {
  OrderedMap<std::string, std::string> payload{{"app_set_id", ""}, {"app_set_scope", ""}};
  if (const auto& appSet = _device.Details.AppSetIdInfo) {
    payload["app_set_id"] = appSet->AppSetId;
    payload["app_set_scope"] = std::to_string(appSet->Scope);
  }
  while (true) {
    const Task<> attempt = _analytics.SendMobilePayload(payload, {}, cancellation);
    attempt.Ignore();
    co_await attempt.Ended();
    if (!attempt.IsFailed()) break;
    co_await NextFrame(cancellation);
  }
  qs::Platform::Get<IEngineLog>().Info("AppSetId and AppSetScope were successfully sent");
}

}  // namespace qs::device
