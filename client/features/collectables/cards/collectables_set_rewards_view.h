#pragma once

#include <memory>
#include <vector>

#include "client/features/collectables/collectables_extensions.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/gui/widgets/localizable.h"

namespace qs::collectables {

// The name of a set, and what completing it brings.
class CollectablesSetRewardsView final : public Component {
 public:
  Ref<GameObject> RewardsContainer{"_rewardsContainer"};
  Ref<rewards::RewardsListView> RewardsList{"_rewardsListView"};
  Ref<widgets::Localizable> Header{"_collectablesHeader"};

  // A completed Gold set shows no rewards. The base rewards are those without a boost, if there is one.
  void Setup(const rewards::RewardSeq& rewards, CollectablesAlbumSetType setType, bool isSetCompleted,
             const std::vector<std::shared_ptr<api::shared::IBaseReward>>& baseRewards = {});
};

}  // namespace qs::collectables
