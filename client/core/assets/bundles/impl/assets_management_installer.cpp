/*
 * Binds the asset management services to their implementations and registers that work as a
 * composition step. The bindings cover the path from sources through bundle fetchers and the
 * bundle cache to the asset cache and manager.
 */
#include "client/core/assets/bundles/assets_management_installer.h"

#include "client/core/assets/bundles/impl/asset_bundle_manager.h"
#include "client/core/assets/bundles/impl/asset_cache.h"
#include "client/core/assets/bundles/impl/asset_location_parsers.h"
#include "client/core/assets/bundles/impl/asset_repository.h"
#include "client/core/assets/bundles/impl/asset_source_repository.h"
#include "client/core/assets/bundles/impl/bundle_cache.h"
#include "client/core/assets/bundles/impl/bundle_fetchers.h"
#include "client/core/assets/bundles/impl/bundle_variants.h"
#include "client/core/assets/bundles/impl/regular_bundle_manifest_fetcher.h"
#include "client/core/assets/bundles/impl/sprite_sheet_requests.h"
#include "client/core/assets/bundles/impl/sprite_sheet_resolver.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::assets {

// The request for the watcher has to stay after the bindings, so that whatever it injects is bound
// by the time it is built.
void InstallAssetsManagement(Container& container) {
  BindAllInterfaces<AssetSourceRepository>(container);
  container.Bind<BundleVariantRepository>();
  // This fetcher injects the two fetchers for single kinds of source by their concrete types, so
  // those are bound as themselves and not as ISourcedBundleFetcher.
  container.Bind<InternalBundleFetcher>();
  container.Bind<ResourcesBundleFetcher>();
  container.Bind<BundleVariantResolver>();
  BindAllInterfaces<BundleCache>(container);
  // Code that asks for AssetRepository gets the subclass whose ShouldBeCached returns false for
  // each key.
  BindSingle<AssetRepository, QsAssetRepository>(container);
  container.Bind<QsAssetLocationRepository>().As<IAssetLocationParser, IQsAssetLocationRepository>();
  BindSingle<ISpriteSheetResolver, EmptySpriteSheetResolver>(container);
  BindAllInterfaces<SpriteSheetRequestWatcher>(container);
  BindAllInterfaces<AssetCache>(container);
  BindSingle<IAssetBundleManager, AssetBundleManager>(container);

  BindSingle<IBundleManifestFetcher, RegularBundleManifestFetcher>(container);
  container.Bind<RegularBundleFetcher>();
  BindAllInterfaces<RegularSpriteSheetRequestRepository>(container);

  // Nothing injects the watcher, so it is created here.
  container.Get<SpriteSheetRequestWatcher>();
}

namespace {

// Built during static initialisation, so the step exists as soon as this object file is linked in,
// without a call from elsewhere.
const CompositionStep kAssetsManagementStep("QsAssetsManagementInstaller", InstallAssetsManagement);

}  // namespace
}  // namespace qs::assets
