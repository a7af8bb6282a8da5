#include "client/core/device/impl/device_info_model.h"

#include <cmath>

#include "base/format.h"
#include "base/log/log.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/assets/asset_bundle_variant_provider.h"
#include "client/core/assets/caching.h"
#include "client/core/monitoring/new_relic_funnel_service.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/files/files.h"
#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::device {
namespace {

constexpr const char* kAssetCacheExperiment = "nr_asset_cache_size";
constexpr double kCacheSizeUpdateIntervalInSeconds = 600;
constexpr int kMinApiLevelForSocManufacturer = 31;

OrderedMap<std::string, std::string> ReadBuildFacts() {
  IJavaBridge& java = qs::Platform::Get<IJavaBridge>();
  const bool namesChip = java.Class("android.os.Build$VERSION").Field<int>("SDK_INT") >= kMinApiLevelForSocManufacturer;
  const std::string prefix = namesChip ? "SOC_" : "";
  const JavaObject build = java.Class("android.os.Build");
  return {{"board", build.Field<std::string>("BOARD")},
          {"hardware", build.Field<std::string>("HARDWARE")},
          {"manufacturer", build.Field<std::string>(prefix + "MANUFACTURER")},
          {"model", build.Field<std::string>(prefix + "MODEL")}};
}

const char* NameOf(assets::AssetBundleVariant variant) {
  return variant == assets::AssetBundleVariant::Etc2 ? "Etc2" : "Default";
}

}  // namespace

void DeviceInfoModel::Initialize() {
  if (qs::Platform::Get<IDevice>().Facts.Platform == RuntimePlatform::Android) _deviceInfo = ReadBuildFacts();
  SetFixedAttributes();
  _monitoring.OnRecordEvent += {this, &DeviceInfoModel::UpdateVariableDeviceInfo};
  _abTests.ABTestsRefreshed += {this, &DeviceInfoModel::HandleOnAbTestsRefreshed};
}

void DeviceInfoModel::SetFixedAttributes() {
  const DeviceFacts& facts = qs::Platform::Get<IDevice>().Facts;
  _monitoring.SetAttribute("device_total_ram", std::to_string(facts.MemoryMegabytes));
  _monitoring.SetAttribute("device_model", facts.Model);
  _monitoring.SetAttribute("os_version", facts.OperatingSystem);
  _monitoring.SetAttribute("asset_bundle_variant", NameOf(_variants.AssetBundleVariant()));
  for (const auto& [name, value] : _deviceInfo) _monitoring.SetAttribute(name, value);
}

void DeviceInfoModel::HandleOnAbTestsRefreshed() {
  _reportsAssetCache = _abTests.IsExperimentEnabled(kAssetCacheExperiment);
  if (_reportsAssetCache) UpdateVariableDeviceInfo();
}

void DeviceInfoModel::UpdateVariableDeviceInfo() {
  _monitoring.SetAttribute("battery_level", Format("{0}", qs::Platform::Get<IDevice>().BatteryLevel()));
  if (!_reportsAssetCache) return;

  const double now = Engine::Current().Time().RealSinceStart;
  if (now < _lastReport + kCacheSizeUpdateIntervalInSeconds) return;
  _lastReport = now;
  try {
    ReportAssetCacheSize();
  } catch (const Exception& failure) {
    Log::Warn(this, "Unable to set cache size attribute due to: {0}", failure.Message());
  }
}

void DeviceInfoModel::ReportAssetCacheSize() {
  const IFiles& files = qs::Platform::Get<IFiles>();
  if (!files.IsFolder(_caching.RootDirectory())) return;
  const std::int64_t megabytes = files.Size(_caching.RootDirectory()) / 1'048'576;
  _monitoring.SetAttribute("actual_asset_cache_size", std::to_string(megabytes));
  // Round to whole hundreds, ties to even.
  const float hundreds = std::nearbyint(static_cast<float>(megabytes) / 100.0f);
  _monitoring.SetAttribute("asset_cache_size", 100 * static_cast<int>(hundreds));
}

}  // namespace qs::device
