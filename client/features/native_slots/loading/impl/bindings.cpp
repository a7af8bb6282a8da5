/*
 * Binds the types that load a native slot. The assets loader and the factory of the recovery
 * service need a function, because one gets a policy after its creation and the other a
 * constructor argument; the rest are bound by type.
 */
#include "client/features/native_slots/loading/bindings.h"

#include "client/core/wiring/installer.h"
#include "client/features/native_slots/loading/impl/recovery_asset_service.h"
#include "client/features/native_slots/loading/impl/tolvar_analytics_service.h"
#include "client/features/native_slots/loading/impl/tolvar_assets_loader.h"
#include "client/features/native_slots/loading/impl/tolvar_libraries_prewarm_operation_factory.h"
#include "client/features/native_slots/loading/impl/tolvar_loader.h"

namespace qs::native_slots {

void BindTolvarLoading(Container& container) {
  container.BindFactory<TolvarAssetsLoader>([](Container& from) {
    auto loader = from.Create<TolvarAssetsLoader>();
    // For an archive named SharedA, GetAssetPaths then returns SharedA/GAMES below the root
    // instead of the archive's own folder.
    loader->RegisterAssetPathPolicy(std::make_shared<SharedAssetPathPolicy>());
    return loader;
  });
  container.BindFactory<RecoveryAssetServiceFactory>([](Container& from) {
    // The argument becomes the legacy folder, which the factory passes on to the services it
    // creates.
    return from.Create<RecoveryAssetServiceFactory>("");  // older engines wrote into the process's own folder
  });
  container.Bind<TolvarAnalyticsService>();
  BindSingle<ITolvarLibrariesPrewarmOperationFactory, TolvarLibrariesPrewarmOperationFactory>(container);
  BindSingle<slots::ITolvarLoaderFactory, TolvarLoaderFactory>(container);
}

}  // namespace qs::native_slots
