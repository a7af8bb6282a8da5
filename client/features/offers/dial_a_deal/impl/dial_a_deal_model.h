#pragma once

#include "client/features/offers/dial_a_deal_model.h"
#include "client/features/store/generic_store_model.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::assets {
class IAssetBundlesProviderModel;
}

namespace qs::offers {

// Sells the packs of the dial. The store keeps them, and the screen comes in a bundle.
class DialADealModel final : public store::GenericStoreModel, public IDialADealModel {
 public:
  static constexpr std::size_t MinimumNumberOfSupportedProducts = 3;
  static constexpr std::size_t MaximumNumberOfSupportedProducts = 6;

  DialADealModel();

  bool IsFeatureEnabled() const override;
  bool CanOpenFromBanner() const override;
  // Whether the dial can show the catalog.
  bool HasValidCatalog() const;

  Task<> LoadFeatureBundle(ProgressSink progress, CancellationToken token);
  // Downloads it in the background. Does nothing while the feature is off.
  void DownloadBundle();

 private:
  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
};

}  // namespace qs::offers
