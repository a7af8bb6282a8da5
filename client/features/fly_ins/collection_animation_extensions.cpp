/*
 * Translates the type of a reward into the type of item that flies for it. Rewards without a
 * flight of their own end as Unknown, which the animation helper takes as a reason to play
 * nothing.
 */
#include "client/features/fly_ins/collection_animation_extensions.h"

#include "client/features/rewards/wrapped_reward_extension.h"

namespace qs::effects {

using rewards::RewardType;
using rewards::WrappedRewardExtension;
using rewards::WrappedRewardType;

CollectionItemType CollectionAnimationExtensions::GetCollectionItemType(
    const std::shared_ptr<rewards::IReward>& reward) {
  switch (rewards::TypeOf(reward)) {
    case RewardType::Badge:
      return CollectionItemType::Badge;
    case RewardType::Coins:
      return CollectionItemType::Coins;
    case RewardType::Zarnel:
      return CollectionItemType::Zarnel;
    case RewardType::Gems:
      return CollectionItemType::Gems;
    case RewardType::RewardPack:
      return CollectionItemType::RewardPack;
    // The reward type alone does not tell which currency it is, so the wrapped type is asked as
    // well. Anything but diamonds gives Unknown.
    case RewardType::Currency: {
      const bool isDiamonds = WrappedRewardExtension::ToWrappedRewardType(reward) == WrappedRewardType::Diamonds;
      return isDiamonds ? CollectionItemType::Diamonds : CollectionItemType::Unknown;
    }
    default:
      return CollectionItemType::Unknown;
  }
}

}  // namespace qs::effects
