#pragma once

#include <memory>

#include "base/event.h"

namespace qs {
struct Sprite;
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

  // None until the badges have come, and for a tier that has none.
  virtual std::shared_ptr<const Sprite> GetBadgeSprite(const std::shared_ptr<rewards::RewardTier>& tier) const = 0;
};

}  // namespace qs::seasons
