#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"

namespace qs {
class GameObject;
struct Sprite;
class Texture;
}  // namespace qs
namespace qs::app {
class TierBadgesConfiguration;
}
namespace qs::rewards {
struct RewardTier;
}
namespace qs::starscapes {
class ConstellationConfiguration;
}

namespace qs::seasons {

// The art of the season that is running. What its bundle lacks comes from the art that is built in, and is null if that
// lacks it too.
class ISeasonAssetsDownloadManager {
 public:
  virtual ~ISeasonAssetsDownloadManager() = default;

  Event<> BadgesUpdated;

  // Loads the bundle and the badges of the current season. Without a season, it does nothing.
  virtual Task<> DownloadSeasonAssets(CancellationToken token = {}) = 0;
  // Call before the next season's download.
  virtual void UnloadSeasonalAssets() = 0;

  // Returns null until the badges are downloaded, and for a tier without a badge.
  virtual std::shared_ptr<const Sprite> GetBadgeSprite(const std::shared_ptr<rewards::RewardTier>& tier) const = 0;
  // Returns null until it is downloaded.
  virtual std::shared_ptr<const app::TierBadgesConfiguration> GetNewSeasonLogoConfiguration() const = 0;

  // The symbol on the reels of the hold-and-spin bonus.
  virtual Task<std::shared_ptr<Texture>> GetHoldAndSpinSymbol(std::shared_ptr<rewards::RewardTier> tier) = 0;
  virtual Task<std::shared_ptr<GameObject>> GetNewSeasonLogoTemplate() = 0;
  virtual Task<std::shared_ptr<starscapes::ConstellationConfiguration>> GetConstellationConfiguration() = 0;
  virtual Task<std::shared_ptr<Sprite>> GetSmallConstellationImage() = 0;
  // The variants are "Big" and "Small".
  virtual Task<std::shared_ptr<GameObject>> GetZarnelPigletCostume(std::string variant) = 0;
};

}  // namespace qs::seasons
