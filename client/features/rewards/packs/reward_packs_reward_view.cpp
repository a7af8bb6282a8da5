/*
 * Shows a payload as a series of orbs and separators, beginning at a start index. Configure and
 * ConfigureWithTotalAmount build a payload and go through ConfigureRewardPackViewWithPayload,
 * which hides everything and then turns on what it needs. Orbs and separators live in two pools
 * that grow on demand and never shrink.
 */
#include "client/features/rewards/packs/reward_packs_reward_view.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::RewardPacksRewardView>;

namespace qs::rewards {

void RewardPacksRewardView::Configure(std::shared_ptr<IReward> reward, ViewModel) {
  // A reward that is not a pack gives an empty payload, so the view is just cleared.
  ConfigureRewardPackViewWithPayload(RewardPacksPayload(RewardSeq{std::move(reward)}), {});
}

void RewardPacksRewardView::ConfigureWithTotalAmount(RewardSeq rewards, ViewModel, Multiplier) {
  ConfigureRewardPackViewWithPayload(RewardPacksPayload(rewards), {});
}

void RewardPacksRewardView::ConfigureRewardPackViewWithPayload(const RewardPacksPayload& payload,
                                                               RewardPacksPayloadIndex start) {
  ClearView();
  const auto& collections = payload.Collections();
  const auto first = static_cast<std::size_t>(start.RarityIndex);
  for (std::size_t i = first; i < collections.size(); ++i) {
    // Packs before the index are taken off the first kind only: from {0, 1}, 2, 2 and 3 packs show
    // as 1, 2 and 3.
    const int amount = static_cast<int>(collections[i].Packs.size()) - (i == first ? start.RewardPackIndex : 0);
    if (amount == 0) continue;
    if (i > first) ShowSeparator(i - first - 1);
    ShowOrb(i - first).SetReward(collections[i].Key, amount);
  }
}

RewardPackView& RewardPacksRewardView::ShowOrb(std::size_t index) {
  while (_orbs.size() <= index) {
    _orbs.emplace_back(&OrbTemplate.Create(&Owner()));
    _orbs.back()->SetShown(false);
  }
  _orbs[index]->SetShown(true);
  return *_orbs[index];
}

void RewardPacksRewardView::ShowSeparator(std::size_t index) {
  if (!SeparatorTemplate) return;
  while (_separators.size() <= index) {
    _separators.emplace_back(&SeparatorTemplate.Create(&Owner()));
    _separators.back()->SetActive(false);
  }
  _separators[index]->SetActive(true);
}

void RewardPacksRewardView::ClearView() {
  for (const auto& each : _orbs) each->SetShown(false);
  for (const auto& each : _separators) each->SetActive(false);
}

}  // namespace qs::rewards
