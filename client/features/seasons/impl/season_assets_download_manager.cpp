/*
 * Loads the current season's asset bundle and serves season art from it, with the built-in assets
 * as the fallback. DownloadSeasonAssets sets the two names, loads the bundle, then loads the tier
 * badges and announces them. The getters that return tasks go through GetAsset, which tries the
 * bundle if it is cached. A failed bundle load is reported and does not stop the badges. _download
 * tells the newest run from older ones, so a late one cannot overwrite the badges.
 */
#include "client/features/seasons/impl/season_assets_download_manager.h"

#include <algorithm>
#include <utility>

#include "base/format.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/asset_file_name.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/library_paths.h"
#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/seasons/season_model.h"
#include "client/features/starscapes/assets/starscapes_constellation_configuration.h"
#include "engine/graphics/texture.h"
#include "engine/scene/game_object.h"

namespace qs::seasons {
namespace {

using utils::LibraryPaths;

constexpr const char* kBundleGroup = assets::AssetGroups::Seasons;
constexpr const char* kBundleInSeason = "/seasonassetbundle";
constexpr int kLastTierIndexWithSymbol = 9;

}  // namespace

void SeasonAssetsDownloadManager::Reset() {
  // A fresh source takes the old one's place before the cancel, so a run still waiting finds
  // another token in _download and drops its badges.
  std::exchange(_download, CancellationSource()).Cancel();
  _tierBadges = nullptr;
}

Task<> SeasonAssetsDownloadManager::DownloadSeasonAssets(CancellationToken token) {
  const CancellationSource download({std::move(token)});
  // Storing the new source cancels the run before this one, even if there turns out to be no
  // season below.
  std::exchange(_download, download).Cancel();
  const auto season = _seasons.CurrentSeason().Value();
  if (!season) co_return;
  _seasonName = season->AssetName;
  // An asset name of "lunar" gives "lunar/seasonassetbundle".
  _bundleName = _seasonName + kBundleInSeason;
  co_await LoadSeasonBundle(download.Token());
  // This call takes no token, so a cancel does not reach it; the check below is what drops an
  // outdated result.
  const auto badges = co_await LoadTierBadges();
  if (_download.Token() != download.Token()) co_return;  // a restart or a newer download came in between
  _tierBadges = badges;
  BadgesUpdated();
}

Task<> SeasonAssetsDownloadManager::LoadSeasonBundle(CancellationToken token) {
  try {
    // Inside the try as well, so that a failed deletion is reported like a failed load and the
    // badges are still loaded.
    _bundlesService.DeleteOtherAssetBundlesInGroupExcept(kBundleGroup, _bundleName);
    co_await _bundles.LoadBundle(kBundleGroup, _bundleName, {}, std::move(token));
  } catch (...) {
    ReportFailure(std::current_exception());
  }
}

// The client loads the badges at each start. If a damaged file failed that, nobody could play until the season ends.
Task<std::shared_ptr<app::TierBadgesConfiguration>> SeasonAssetsDownloadManager::LoadTierBadges() {
  const std::string path(LibraryPaths::SeasonTierBadgesPath);
  try {
    co_return co_await GetAsset<app::TierBadgesConfiguration>(path);
  } catch (...) {
    ReportFailure(std::current_exception());
  }
  // Goes straight to the built-in asset, past a bundle that may have just failed.
  co_return _bundlesService.LoadAsset<app::TierBadgesConfiguration>(path);
}

void SeasonAssetsDownloadManager::ReportFailure(std::exception_ptr failure) {
  _errors.ReportNewRelicHandledException(
      errors::SeasonError::SeasonBundleLoadError().CloneWithException(std::move(failure)),
      errors::ErrorSeverity::Silent);
}

void SeasonAssetsDownloadManager::UnloadSeasonalAssets() {
  if (_bundles.IsAssetBundleLoaded(_bundleName)) _bundles.UnloadBundle(kBundleGroup, _bundleName);
}

std::shared_ptr<const Sprite> SeasonAssetsDownloadManager::GetBadgeSprite(
    const std::shared_ptr<rewards::RewardTier>& tier) const {
  // Null until the badges have been loaded, and for a null tier.
  return _tierBadges && tier ? _tierBadges->GetBadge(tier->TierIndex) : nullptr;
}

Task<std::shared_ptr<Texture>> SeasonAssetsDownloadManager::GetHoldAndSpinSymbol(
    std::shared_ptr<rewards::RewardTier> tier) {
  // No tier counts as index 0. Index 4 gives symbol 5, while 12 is clamped to 9 and gives symbol
  // 10.
  const int index = tier ? std::clamp(tier->TierIndex, 0, kLastTierIndexWithSymbol) : 0;
  return GetAsset<Texture>(Format(LibraryPaths::HoldAndSpinSymbolPath, index + 1));
}

Task<std::shared_ptr<GameObject>> SeasonAssetsDownloadManager::GetNewSeasonLogoTemplate() {
  return GetAsset<GameObject>(std::string(LibraryPaths::NewSeasonLogoPath));
}

Task<std::shared_ptr<starscapes::ConstellationConfiguration>>
SeasonAssetsDownloadManager::GetConstellationConfiguration() {
  return GetAsset<starscapes::ConstellationConfiguration>(std::string(LibraryPaths::SeasonalConstellationAssetPath));
}

Task<std::shared_ptr<Sprite>> SeasonAssetsDownloadManager::GetSmallConstellationImage() {
  return GetAsset<Sprite>(std::string(LibraryPaths::SeasonalConstellationSmallImageAssetPath));
}

Task<std::shared_ptr<GameObject>> SeasonAssetsDownloadManager::GetZarnelPigletCostume(std::string variant) {
  return GetAsset<GameObject>(Format(LibraryPaths::PigletCostumeTemplatePath, variant));
}

// False before the first download has set the names; GetAsset then uses the built-in assets.
bool SeasonAssetsDownloadManager::IsSeasonBundleCached() const {
  // The season's name is the first part of the bundle's name, and so a folder of its own in the cache.
  return !_seasonName.empty() && _bundlesService.IsCached(std::string(kBundleGroup) + '/' + _seasonName,
                                                          _bundles.GetPathForBundle(kBundleGroup, _bundleName));
}

// The path is that of the built-in asset. The bundle has an asset with the same file name.
template <class T>
Task<std::shared_ptr<T>> SeasonAssetsDownloadManager::GetAsset(std::string path) {
  // A missing asset, whether null or an ArgumentException, falls through to the built-in one.
  // Other exceptions pass to the caller, and LoadTierBadges is the one caller here that catches
  // them.
  if (IsSeasonBundleCached()) {
    try {
      const auto asset = co_await _bundles.LoadAsset<T>(kBundleGroup, _bundleName, assets::AssetFileName(path));
      if (asset) co_return asset;
    } catch (const ArgumentException&) {
      // Nothing has an asset of that name.
    }
  }
  co_return _bundlesService.LoadAsset<T>(path);
}

}  // namespace qs::seasons
