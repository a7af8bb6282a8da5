/*
 * Answers whether the dial is on, whether its screen is at hand and whether its catalog fits, and
 * fetches the bundle with the screen. The products come from the generic store, which the
 * constructor limits to one catalog type. DownloadBundle runs ahead of time, and LoadFeatureBundle
 * is awaited when the screen is about to open.
 */
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_model.h"

#include "client/core/app/feature_flags_model.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/features/payments/product_types.h"

namespace qs::offers {
namespace {

constexpr const char* kDialFlag = "dial_a_deal_offer";
constexpr const char* kDialBundleGroup = assets::AssetGroups::DialADeal;
constexpr const char* kDialBundle = "dialadeal";

}  // namespace

DialADealModel::DialADealModel() : GenericStoreModel({payments::CatalogType::NonIncrementalDialADeal}) {}

bool DialADealModel::IsFeatureEnabled() const { return _flags.IsFeatureEnabled(kDialFlag); }

bool DialADealModel::CanOpenFromBanner() const {
  // A bundle that is on the device or already in memory will do, so a banner does not lead to a
  // long download.
  return IsFeatureEnabled() &&
         (_bundles.IsBundleCached(kDialBundleGroup, kDialBundle) || _bundles.IsAssetBundleLoaded(kDialBundle));
}

bool DialADealModel::HasValidCatalog() const {
  const std::size_t count = GetStoreProducts().size();
  // Both limits are included: 3 to 6 products pass, while 2 or 7 do not.
  return count >= MinimumNumberOfSupportedProducts && count <= MaximumNumberOfSupportedProducts;
}

Task<> DialADealModel::LoadFeatureBundle(ProgressSink progress, CancellationToken token) {
  return _bundles.LoadBundle(kDialBundleGroup, kDialBundle, std::move(progress), std::move(token));
}

void DialADealModel::DownloadBundle() {
  if (IsFeatureEnabled()) _bundles.DownloadUntilThere(kDialBundleGroup, kDialBundle).Ignore();
}

}  // namespace qs::offers
