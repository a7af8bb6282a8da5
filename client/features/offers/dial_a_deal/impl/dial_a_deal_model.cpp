#include "client/features/offers/dial_a_deal/impl/dial_a_deal_model.h"

#include "base/log/log.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/features/payments/product_types.h"
#include "engine/waits.h"

namespace qs::offers {
namespace {

constexpr const char* kDialFlag = "dial_a_deal_offer";
constexpr const char* kDialBundleGroup = assets::AssetGroups::DialADeal;
constexpr const char* kDialBundle = "dialadeal";
const TimeSpan kPauseAfterFailure = TimeSpan::FromSeconds(30);

}  // namespace

DialADealModel::DialADealModel() : GenericStoreModel({payments::CatalogType::NonIncrementalDialADeal}) {}

bool DialADealModel::IsFeatureEnabled() const { return _flags.IsFeatureEnabled(kDialFlag); }

bool DialADealModel::CanOpenFromBanner() const {
  return IsFeatureEnabled() &&
         (_bundles.IsBundleCached(kDialBundleGroup, kDialBundle) || _bundles.IsAssetBundleLoaded(kDialBundle));
}

bool DialADealModel::HasValidCatalog() const {
  const std::size_t count = GetStoreProducts().size();
  return count >= MinimumNumberOfSupportedProducts && count <= MaximumNumberOfSupportedProducts;
}

Task<> DialADealModel::LoadFeatureBundle(ProgressSink progress, CancellationToken token) {
  return _bundles.LoadBundle(kDialBundleGroup, kDialBundle, std::move(progress), std::move(token));
}

void DialADealModel::DownloadBundle() {
  if (IsFeatureEnabled()) Spawn(Download());
}

Task<> DialADealModel::Download() {
  for (;; co_await Delay(kPauseAfterFailure)) {
    try {
      co_return co_await _bundles.DownloadAssetBundle(kDialBundleGroup, kDialBundle);
    } catch (...) {
      Log::Warn(this, "Failed to download asset bundle: Group - {0} Name - {1}", kDialBundleGroup, kDialBundle);
    }
  }
}

}  // namespace qs::offers
