/*
 * Splits the rewards of a wheel's bonus into an outer and an inner ring, and tells whether two
 * rewards look the same to the player. The position of a reward in the bonus decides its ring. The
 * comparison first matches the reward types and then one property that depends on the type, so a
 * won prize can be matched to a segment although they are different objects.
 */
#include "client/features/zarnel/wheel/impl/zarnel_wheel_rings.h"

#include "api/bonuses/records.h"
#include "api/shared/records.h"

namespace qs::zarnel {
namespace {

using api::shared::IReward;
using api::shared::RewardType;

ZarnelWheelRings::Ring RingOf(const std::vector<std::shared_ptr<IReward>>& rewards, std::size_t index) {
  // A bonus with one reward has nothing at index 1, so its inner ring is empty and IsTwoTier is
  // false.
  if (index >= rewards.size()) return {};
  const auto random = std::dynamic_pointer_cast<api::shared::IRandomReward>(rewards[index]);
  // A reward that is not random has no segments and also yields an empty ring.
  return random ? random->Value : ZarnelWheelRings::Ring();
}

// Compares one member of both rewards. False if either is not of this class or has no value.
template <class T, class Member>
bool HaveSame(const std::shared_ptr<IReward>& a, const std::shared_ptr<IReward>& b, Member member) {
  const auto first = std::dynamic_pointer_cast<T>(a), second = std::dynamic_pointer_cast<T>(b);
  return first && second && first->Value && second->Value && member(*first->Value) == member(*second->Value);
}

bool HaveSameAmount(const std::shared_ptr<IReward>& a, const std::shared_ptr<IReward>& b) {
  const auto first = std::dynamic_pointer_cast<api::shared::IValueReward>(a);
  const auto second = std::dynamic_pointer_cast<api::shared::IValueReward>(b);
  return first && second && first->Value == second->Value;
}

}  // namespace

ZarnelWheelRings ZarnelWheelRings::Of(const std::shared_ptr<api::bonuses::IItemConsumeBonus>& bonus) {
  if (!bonus) return {};
  return {.Outer = RingOf(bonus->Rewards, 0), .Inner = RingOf(bonus->Rewards, 1)};
}

bool ZarnelWheelRewardExtensions::IsEqual(const std::shared_ptr<IReward>& a, const std::shared_ptr<IReward>& b) {
  // The types must match first, so 500 coins never equal 500 gems.
  if (!a || !b || a->Type != b->Type) return false;
  switch (a->Type) {
    case RewardType::Coins:
    case RewardType::Gems:
      return HaveSameAmount(a, b);
    case RewardType::AllocatedItem:
      // Two items with different ids are equal if they expire after the same number of seconds.
      return HaveSame<api::shared::IAllocatedItemReward>(a, b,
                                                         [](const auto& item) { return item.GetSecondsToExpire(); });
    case RewardType::CollectablesBox:
      return HaveSame<api::shared::ICollectablesBoxReward>(a, b,
                                                           [](const auto& box) { return box.WildcardShardAmount; });
    case RewardType::RewardPack:
      return HaveSame<api::shared::IRewardPackReward>(a, b, [](const auto& pack) { return pack.AssetId; });
    // Rewards of other types are never equal, not even a reward to itself.
    default:
      return false;
  }
}

}  // namespace qs::zarnel
