/*
 * Fills a layout with one icon for each collection of reward packs, followed by icons for the
 * other rewards. The layout is the one whose number of parents equals the number of rewards; if
 * none fits, nothing is shown.
 */
#include "client/features/persistence_missions/bars/ui/persistence_reward_list_view.h"

#include <algorithm>
#include <functional>

#include "api/shared/records.h"
#include "client/core/utils/scene_object_extensions.h"
#include "client/features/rewards/packs/reward_packs_payload.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceRewardListView>;

namespace qs::persistence_missions {

void PersistenceRewardListView::SetRewards(const std::shared_ptr<const rewards::RewardList>& rewards) {
  // Compares the pointers, not the contents. Holding the list in _shown keeps its address from
  // being reused by another list.
  if (rewards == _shown) return;
  Clear();
  if (!rewards || rewards->empty()) return;
  _shown = rewards;
  const auto layout =
      std::ranges::find_if(Layouts, [&](const auto& each) { return each->RewardParents.size() == rewards->size(); });
  if (layout == Layouts.end()) return;
  (*layout)->Parent->SetActive(true);

  // The number of icons so far is the index, so each icon must be added to _icons before the next
  // parent is asked for.
  const auto nextParent = [&]() -> GameObject& { return *(*layout)->RewardParents[_icons.size()]; };
  const auto isPack = [](const auto& reward) { return reward->Type == rewards::RewardType::RewardPack; };
  const rewards::RewardSeq all(*rewards);
  const rewards::RewardPacksPayload packs(all.Where(isPack));
  for (const auto& each : packs.Collections()) {
    auto& icon = RewardViews->GetRewardPackInstance(nextParent());
    icon.SetReward(each.Key, static_cast<int>(each.Packs.size()));
    _icons.emplace_back(&icon.Owner());
  }
  for (const auto& each : all.Where(std::not_fn(isPack))) {
    // A reward without an icon is skipped, and the next one takes its parent.
    if (rewards::IRewardView* icon = RewardViews->GetRewardInstance(each, nextParent())) {
      icon->Configure(each, nullptr);
      _icons.emplace_back(&icon->Transform().Owner());
    }
  }
}

void PersistenceRewardListView::Clear() {
  for (const auto& each : Layouts) each->Parent->SetActive(false);
  for (const auto& each : _icons) {
    if (each) utils::SceneObjectExtensions::HideAndDestroy(*each);
  }
  _icons.clear();
  // Forgotten too, so that the same list can be shown again after clearing.
  _shown = nullptr;
}

}  // namespace qs::persistence_missions
