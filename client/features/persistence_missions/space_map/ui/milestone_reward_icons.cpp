/*
 * Turns rewards into small icons and sets them side by side in a milestone's container. The type
 * of a reward decides which template is used, and a type not listed in the switch gets no view.
 * Plain icons look up a sprite first, while collectibles configure their view from the reward
 * itself.
 */
#include "client/features/persistence_missions/space_map/ui/milestone_reward_icons.h"

#include <algorithm>

#include "api/shared/records.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceSpaceMapRewardedMilestoneRewardsView>;

namespace qs::persistence_missions {

using rewards::RewardType;

RectTransform* PersistenceSpaceMapRewardIconViewProvider::GetRewardView(const std::shared_ptr<rewards::IReward>& reward,
                                                                        GameObject& parent) const {
  switch (rewards::TypeOf(reward)) {
    case RewardType::AllocatedItem:
    case RewardType::Coins:
    case RewardType::Zarnel:
    case RewardType::Gems:
    case RewardType::RewardPack: {
      const auto icon = FindIcon(reward);
      // Checked before the view is created, so that no empty picture stays in the parent.
      if (!icon) return nullptr;
      auto& view = RewardViewTemplate.Create(&parent);
      view.Picture->SetSprite(icon);
      return &view.Rect();
    }
    case RewardType::LiveopsCollectible: {
      auto& view = LiveOpsRewardViewTemplate.Create(&parent);
      view.Configure(reward, nullptr);
      return &view.Rect();
    }
    default:
      return nullptr;
  }
}

std::shared_ptr<const Sprite> PersistenceSpaceMapRewardIconViewProvider::FindIcon(
    const std::shared_ptr<rewards::IReward>& reward) const {
  const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(reward);
  // A pack brings its own icon. One without a value falls through to the list below, like other
  // types.
  if (pack && pack->Value) return RewardPackIcons->GetAsset(pack->Value->AssetId);
  const auto found = std::ranges::find_if(Icons, [&](const auto& each) { return *each->Type == reward->Type; });
  return found == Icons.end() ? nullptr : (*found)->Icon.Get();
}

void PersistenceSpaceMapRewardedMilestoneRewardsView::SetRewards(const rewards::RewardList& rewards) {
  if (rewards.empty()) return;
  if (Highlight) Highlight->SetActive(true);
  const std::size_t count = std::min(rewards.size(), MaximumRewardCount);
  // Three rewards in a container 90 wide get 30 each, at insets 0, 30 and 60. Five rewards give
  // the same, as only the first three count.
  const float width = Container->SizeDelta().X / static_cast<float>(count);
  RectTransform* last = nullptr;
  for (std::size_t i = 0; i < count; ++i) {
    last = Icons->GetRewardView(rewards[i], Container->Owner());
    // A reward without a view leaves its slot empty; the others don't move up.
    if (last) last->SetInset(Edge::Left, width * static_cast<float>(i), width);
  }
  // The third one lies between the others.
  if (last && count == MaximumRewardCount) last->Owner().SetSiblingIndex(1);
}

}  // namespace qs::persistence_missions
