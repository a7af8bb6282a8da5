#pragma once

#include <memory>
#include <vector>

#include "client/features/rewards/item_views/reward_view_provider.h"
#include "engine/assets/asset_field.h"

namespace qs::persistence_missions {

struct PersistenceRewardsLayout {
  Ref<GameObject> Parent{"parentSceneObject"};
  RefList<GameObject> RewardParents{"rewardsParents"};
};

// Shows rewards in the layout that has a place for each.
class PersistenceRewardListView final : public Component {
 public:
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  RecordList<PersistenceRewardsLayout> Layouts{"_rewardsLayouts"};

  // Does nothing if the same list is shown already. Orbs of one kind share a place.
  void SetRewards(const std::shared_ptr<const rewards::RewardList>& rewards);

 private:
  void Clear();

  std::shared_ptr<const rewards::RewardList> _shown;  // held, so that no other list gets its address
  std::vector<Handle<GameObject>> _icons;
};

}  // namespace qs::persistence_missions
