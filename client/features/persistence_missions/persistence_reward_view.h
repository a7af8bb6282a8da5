#pragma once

#include <memory>
#include <vector>

#include "client/features/persistence_missions/persistence_template_provider.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/features/rewards/wrapped_reward.h"
#include "engine/assets/asset_field.h"

namespace qs::persistence_missions {

// Shows the final reward of a persistence mission as an icon.
class PersistenceRewardView final : public Component {
 public:
  using MissionPtr = std::shared_ptr<const missions::Mission>;

  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Ref<GameObject> Container{"_containerTransform"};
  Asset<PersistenceGameTileTemplateProvider> Templates{"_templateProvider"};

  // Replaces the icon and returns whether there is one. Only its top reward is shown, so `hasMoreRewards` tells the
  // caller to add a mark. A completed mission with a map has an icon only if the caller asks for it.
  bool SetPersistenceReward(const MissionPtr& mission, bool& hasMoreRewards, bool iconForCompletedMission);
  void Clear();

 private:
  // These add an icon for one kind of mission.
  bool SetPersistenceLabOverdriveReward(const missions::Mission& mission);
  bool SetPersistenceV4Reward(const MissionPtr& mission, bool iconForCompletedMission);
  bool SetPersistenceV3Reward(const rewards::WrappedReward& reward);

  std::vector<Handle<GameObject>> _icons;
};

}  // namespace qs::persistence_missions
