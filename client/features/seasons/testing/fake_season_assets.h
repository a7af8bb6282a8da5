/*
 * Stands in for the season's art without bundles or waiting: a test fills the two public fields,
 * the getters for badge and logo return them, and the asynchronous getters hand back finished
 * tasks with null.
 */
#pragma once

#include "client/features/seasons/season_assets_download_manager.h"

namespace qs::seasons {

// Art that the test provides. At first there is none.
class FakeSeasonAssets : public ISeasonAssetsDownloadManager {
 public:
  // Returned whatever tier is asked for, even a null one.
  std::shared_ptr<const Sprite> Badge;  // of all tiers
  std::shared_ptr<app::TierBadgesConfiguration> Logo;

  // Finished on return. It neither changes the fields nor raises BadgesUpdated, so a test that
  // needs the event must raise it after setting Badge.
  Task<> DownloadSeasonAssets(CancellationToken) override { return Task<>::FromResult(); }
  void UnloadSeasonalAssets() override {}
  std::shared_ptr<const Sprite> GetBadgeSprite(const std::shared_ptr<rewards::RewardTier>&) const override {
    return Badge;
  }
  std::shared_ptr<const app::TierBadgesConfiguration> GetNewSeasonLogoConfiguration() const override { return Logo; }
  Task<std::shared_ptr<Texture>> GetHoldAndSpinSymbol(std::shared_ptr<rewards::RewardTier>) override {
    return Task<std::shared_ptr<Texture>>::FromResult(nullptr);
  }
  Task<std::shared_ptr<GameObject>> GetNewSeasonLogoTemplate() override {
    return Task<std::shared_ptr<GameObject>>::FromResult(nullptr);
  }
  Task<std::shared_ptr<starscapes::ConstellationConfiguration>> GetConstellationConfiguration() override {
    return Task<std::shared_ptr<starscapes::ConstellationConfiguration>>::FromResult(nullptr);
  }
  Task<std::shared_ptr<Sprite>> GetSmallConstellationImage() override {
    return Task<std::shared_ptr<Sprite>>::FromResult(nullptr);
  }
  Task<std::shared_ptr<GameObject>> GetZarnelPigletCostume(std::string) override {
    return Task<std::shared_ptr<GameObject>>::FromResult(nullptr);
  }
};

}  // namespace qs::seasons
