/*
 * Loads the bundle with the game's templates if the feature is on, and otherwise returns a
 * finished task, so that callers can await the result either way.
 */
#pragma once

#include "base/container.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/features/golden_cases/impl/golden_cases_model.h"

namespace qs::golden_cases {

class LoadGoldenCasesAssetsCommand final : public Object {
 public:
  // Does nothing while the feature is off.
  Task<> Execute(CancellationToken token) {
    if (!_model.IsFeatureEnabled()) return Task<>::FromResult();
    // Loads the same bundle as GoldenCasesModel::LoadAssets, which doesn't check the feature
    // itself.
    return _bundles.LoadBundle(assets::AssetGroups::GoldenCases, GoldenCasesModel::kBundle, {}, std::move(token));
  }

 private:
  GoldenCasesModel& _model = Inject<GoldenCasesModel>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
};

}  // namespace qs::golden_cases
