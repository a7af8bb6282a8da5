#pragma once

#include <limits>
#include <memory>
#include <string>

#include "base/container.h"
#include "base/ordered_map.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IABTestModel;
}
namespace qs::assets {
class IAssetBundleVariantProvider;
class ICaching;
}  // namespace qs::assets
namespace qs::monitoring {
class INewRelicFunnelService;
}

namespace qs::device {

// Keeps the device attributes in crash monitoring up to date.
class DeviceInfoModel final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

  // Hardware information from Android; empty on other platforms.
  const OrderedMap<std::string, std::string>& DeviceInfo() const { return _deviceInfo; }

 private:
  void SetFixedAttributes();
  void HandleOnAbTestsRefreshed();
  void UpdateVariableDeviceInfo();
  void ReportAssetCacheSize();

  monitoring::INewRelicFunnelService& _monitoring = Inject<monitoring::INewRelicFunnelService>();
  assets::IAssetBundleVariantProvider& _variants = Inject<assets::IAssetBundleVariantProvider>();
  assets::ICaching& _caching = Inject<assets::ICaching>();
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();

  OrderedMap<std::string, std::string> _deviceInfo;
  bool _reportsAssetCache = false;
  double _lastReport = std::numeric_limits<double>::lowest();  // in seconds since the start
};

}  // namespace qs::device
