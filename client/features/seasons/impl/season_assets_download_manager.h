/*
 * Declares the model that downloads the season's assets and hands them out. One download at a time
 * counts: DownloadSeasonAssets replaces _download, and a run keeps its badges if its source is
 * still there at the end. The badge accessors read the loaded configuration at once, while the
 * other getters return tasks that look the asset up on each call.
 */
#pragma once

#include <exception>
#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/app/configuration/tier_badges_configuration.h"
#include "client/core/wiring/model.h"
#include "client/features/seasons/season_assets_download_manager.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
class IAssetBundlesService;
}  // namespace qs::assets
namespace qs::errors {
class IErrorReporter;
}

namespace qs::seasons {

class ISeasonModel;

class SeasonAssetsDownloadManager final : public Model, public ISeasonAssetsDownloadManager {
 public:
  void Reset() override;

  Task<> DownloadSeasonAssets(CancellationToken token) override;
  void UnloadSeasonalAssets() override;

  std::shared_ptr<const Sprite> GetBadgeSprite(const std::shared_ptr<rewards::RewardTier>& tier) const override;
  // The same object that GetBadgeSprite reads. Ownership is shared, so it stays alive for the
  // caller after Reset clears the field.
  std::shared_ptr<const app::TierBadgesConfiguration> GetNewSeasonLogoConfiguration() const override {
    return _tierBadges;
  }

  Task<std::shared_ptr<Texture>> GetHoldAndSpinSymbol(std::shared_ptr<rewards::RewardTier> tier) override;
  Task<std::shared_ptr<GameObject>> GetNewSeasonLogoTemplate() override;
  Task<std::shared_ptr<starscapes::ConstellationConfiguration>> GetConstellationConfiguration() override;
  Task<std::shared_ptr<Sprite>> GetSmallConstellationImage() override;
  Task<std::shared_ptr<GameObject>> GetZarnelPigletCostume(std::string variant) override;

 private:
  Task<> LoadSeasonBundle(CancellationToken token);
  Task<std::shared_ptr<app::TierBadgesConfiguration>> LoadTierBadges();
  void ReportFailure(std::exception_ptr failure);
  bool IsSeasonBundleCached() const;
  // Defined in the source file, so it can be instantiated there and not from other files.
  template <class T>
  Task<std::shared_ptr<T>> GetAsset(std::string path);

  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  assets::IAssetBundlesService& _bundlesService = Inject<assets::IAssetBundlesService>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();

  CancellationSource _download;  // the latest
  std::string _seasonName;       // both names are empty until the first download
  std::string _bundleName;
  // Null until a download finishes, and again after Reset.
  std::shared_ptr<const app::TierBadgesConfiguration> _tierBadges;
};

}  // namespace qs::seasons
