/*
 * Finds out from a feature flag whether the lobby is to be decorated, loads the bundle that the
 * flag names and then hands out objects from it. DownloadAssets has to finish first, since the
 * getters look only into the bundle whose name it stored in _bundleName.
 */
#include "client/features/lobby/celebration/impl/celebration_assets_download_manager.h"

#include <utility>

#include "api/init/records.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "engine/scene/game_object.h"

namespace qs::lobby {

constexpr const char* kCelebrationFlag = "feature_lobby_celebration";
constexpr const char* kCelebrationFolder = "assetName";
constexpr const char* kBundleInCelebration = "/celebrationassetbundle";

Task<> CelebrationAssetsDownloadManager::DownloadAssets(ProgressSink progress) {
  // The name is set anew on each run, so a flag that has been switched off clears it and GetAsset
  // returns null again, even if the earlier bundle is still loaded.
  _bundleName = FindBundle();
  if (_bundleName.empty()) co_return;
  try {
    co_await _bundles.LoadBundle(assets::AssetGroups::LobbyCelebration, _bundleName, std::move(progress));
  } catch (...) {
    _errors.ReportNewRelicHandledException(
        errors::AssetError::GenericAssetError().CloneWithException(std::current_exception()),
        errors::ErrorSeverity::Silent);
  }
}

std::string CelebrationAssetsDownloadManager::FindBundle() const {
  if (!_flags.IsFeatureEnabled(kCelebrationFlag)) return {};
  const auto folder = app::FeatureFlagExtensions::GetStringFeatureFlagParameterValue(
      _flags.GetFeatureFlag(kCelebrationFlag)->Parameters, kCelebrationFolder);
  // A folder "party" gives "party/celebrationassetbundle"; a missing or empty one gives an empty
  // name, which DownloadAssets takes as no celebration.
  return folder && !folder->empty() ? *folder + kBundleInCelebration : "";
}

std::shared_ptr<GameObject> CelebrationAssetsDownloadManager::GetAsset(const char* name) const {
  return _bundleName.empty() ? nullptr : _bundles.GetLoadedAsset<GameObject>(_bundleName, name);
}

}  // namespace qs::lobby
