/*
 * Declares the icons shown on a milestone and the shared asset that makes them. The view on the
 * milestone divides its container into slots and asks the asset for one icon per reward. The asset
 * chooses the template and the sprite, so a new kind of icon is set up there and not in the view.
 */
#pragma once

#include <memory>

#include "client/features/rewards/item_views/plain_reward_views.h"
#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "engine/ui/image.h"

namespace qs::persistence_missions {

class PersistenceSpaceMapRewardIconView final : public Component {
 public:
  Ref<Image> Picture{"_image"};
};

struct PersistenceSpaceMapRewardIconConfig {
  Setting<rewards::RewardType> Type{"_rewardType"};
  Asset<const Sprite> Icon{"_sprite"};
};

class PersistenceSpaceMapRewardIconViewProvider final : public DataAsset {
 public:
  // The first entry of a type wins; later ones with the same type are not reached.
  RecordList<PersistenceSpaceMapRewardIconConfig> Icons{"_iconConfigs"};
  TemplateRef<PersistenceSpaceMapRewardIconView> RewardViewTemplate{"_rewardViewTemplate"};
  Asset<rewards::RewardPackIconSource> RewardPackIcons{"_rewardPackIconSource"};
  TemplateRef<rewards::LiveOpsItemRewardView> LiveOpsRewardViewTemplate{"_liveOpsRewardViewTemplate"};

  // Adds an icon to the parent. Returns null for a reward that has none.
  RectTransform* GetRewardView(const std::shared_ptr<rewards::IReward>& reward, GameObject& parent) const;

 private:
  // Null if no entry has the reward's type.
  std::shared_ptr<const Sprite> FindIcon(const std::shared_ptr<rewards::IReward>& reward) const;
};

// The small icons on a milestone, side by side.
class PersistenceSpaceMapRewardedMilestoneRewardsView final : public Component {
 public:
  // Rewards past this number are left out without a sign.
  static constexpr std::size_t MaximumRewardCount = 3;

  Ref<GameObject> Highlight{"_highlightSceneObject", Presence::Optional};
  Asset<PersistenceSpaceMapRewardIconViewProvider> Icons{"_rewardViewProvider"};
  // Its width is shared out among the icons.
  Ref<RectTransform> Container{"_containerTransform"};

  // Call it once.
  void SetRewards(const rewards::RewardList& rewards);
};

}  // namespace qs::persistence_missions
