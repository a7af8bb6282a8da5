#pragma once

#include <memory>

#include "base/event.h"

namespace qs {
struct Sprite;
}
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
  // Returns null until it is downloaded.
  virtual std::shared_ptr<const app::TierBadgesConfiguration> GetNewSeasonLogoConfiguration() const = 0;
};

}  // namespace qs::seasons
