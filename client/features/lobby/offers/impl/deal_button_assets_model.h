#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "base/task.h"
#include "base/token_source_utils.h"
#include "client/core/wiring/model.h"

namespace qs {
class GameObject;
}
namespace qs::assets {
class IAssetBundlesProviderModel;
}

namespace qs::lobby {

// Loads the deal buttons that campaigns bring in their own bundles.
class DealButtonAssetsModel final : public Model {
 public:
  void Reset() override;

  // A soft restart cancels the load too.
  Task<> LoadDealButtonBundle(std::string bundleId, CancellationToken token);
  // From the bundle of the last load. Returns null if it has no such template.
  std::shared_ptr<GameObject> GetLoadedButton(const std::string& buttonId) const;

 private:
  assets::IAssetBundlesProviderModel& _assetBundlesProviderModel = Inject<assets::IAssetBundlesProviderModel>();
  TokenSourceUtils::Source _untilReset{std::in_place};
  std::string _bundleName;
};

}  // namespace qs::lobby
