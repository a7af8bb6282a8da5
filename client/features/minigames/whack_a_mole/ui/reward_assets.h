#pragma once

#include <string>

#include "client/features/minigames/whack_a_mole/records.h"
#include "engine/assets/asset_field.h"
#include "engine/assets/data_asset.h"
#include "engine/graphics/material.h"
#include "engine/graphics/sprite.h"

namespace qs::whack_a_mole {

// How the screens show one kind of reward.
class RewardAssetData final : public DataAsset {
 public:
  Setting<RewardType> Type{"type"};
  Setting<std::string> ServerName{"ServerName"};
  Asset<const Sprite> Icon{"FallbackIcon", Presence::Optional};
  Asset<Material> TextMaterial{"textMaterial", Presence::Optional};
  // The pattern for an amount, before a stage starts. Empty for the amount alone.
  Setting<std::string> StringFormat{"StringFormat"};
  // The text that celebrates it: of the current style, or this one.
  Setting<std::string> CelebrationTextTag{"CelebrationTextTag"};
  Setting<std::string> CelebrationText{"FallbackCelebrationText"};
};

class RewardsAssetsHolder final : public Component {
 public:
  FieldList<Asset<RewardAssetData>> Rewards{"_rewardsAssetsItemConfigs"};

  // These return null if there is none.
  const RewardAssetData* Find(RewardType type) const;
  const RewardAssetData* Find(const std::string& serverName) const;
};

}  // namespace qs::whack_a_mole
