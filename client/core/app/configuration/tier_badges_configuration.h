#pragma once

#include <memory>

#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::app {

// The badges and the logo of a season.
class TierBadgesConfiguration final : public DataAsset {
 public:
  // Null for an index past the last tier.
  std::shared_ptr<const Sprite> GetBadge(int tierIndex) const {
    const auto index = static_cast<std::size_t>(tierIndex);
    return tierIndex >= 0 && index < TierBadges.size() ? TierBadges[index].Get() : nullptr;
  }
  const std::shared_ptr<const Sprite>& Logo() const { return SeasonLogo.Get(); }

  FieldList<Asset<const Sprite>> TierBadges{"TierBadges"};
  Asset<const Sprite> SeasonLogo{"SeasonLogo", Presence::Optional};
  Asset<const Sprite> LogoGlow{"LogoGlow", Presence::Optional};
};

}  // namespace qs::app
