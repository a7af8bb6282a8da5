/*
 * Makes PackagedAssets the fallback for IAssetBundlesService: the step binds it only if the
 * container has no binding for that service yet.
 */
#include "base/container.h"
#include "client/boot/impl/packaged_assets.h"
#include "client/core/wiring/composition.h"

namespace qs::assets {
namespace {

void BindPackagedAssets(Container& container) {
  if (!container.IsBound<IAssetBundlesService>()) container.Bind<PackagedAssets>().As<IAssetBundlesService>();
}

const CompositionStep kSteps[] = {
    {"AssetBundlesService", BindPackagedAssets},
};

}  // namespace
}  // namespace qs::assets
