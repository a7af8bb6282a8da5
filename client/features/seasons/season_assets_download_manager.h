#pragma once

#include <memory>

#include "base/event.h"
#include "base/task.h"

namespace qs {
struct Sprite;
class Texture;
}  // namespace qs
namespace qs::app {
class TierBadgesConfiguration;
}
namespace qs::rewards {
struct RewardTier;
}

namespace qs::seasons {

// The art of the season that is running.
class ISeasonAssetsDownloadManager {
 public:
  virtual ~ISeasonAssetsDownloadManager() = default;

  Event<> BadgesUpdated;

  // Returns null until the badges are downloaded, and for a tier without a badge.
  virtual std::shared_ptr<const Sprite> GetBadgeSprite(const std::shared_ptr<rewards::RewardTier>& tier) const = 0;
  // The symbol on the reels of the hold-and-spin bonus. Null if the season has none for this tier.
  virtual Task<std::shared_ptr<Texture>> GetHoldAndSpinSymbol(std::shared_ptr<rewards::RewardTier> tier) = 0;
  // Returns null until it is downloaded.
  virtual std::shared_ptr<const app::TierBadgesConfiguration> GetNewSeasonLogoConfiguration() const = 0;
};

}  // namespace qs::seasons
