/*
 * Keeps the gathered rewards as a list of items, each holding rewards that can be combined and the
 * view that shows their total. Initial and newly won rewards both pass through Add, which merges
 * them into an item, redraws it and moves it forward. The order of the items decides both the
 * order on screen and that of GetOrderedRewards, which supplies the list for ExitClicked.
 */
#include "client/features/jackpot_tower/home/jackpot_tower_rewards_display_view.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_reward_extensions.h"
#include "client/features/rewards/reward_extensions.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::jackpot_tower {

void JackpotTowerRewardsDisplayView::Initialize() {
  ExitButton->Clicked += {this, [this] { ExitClicked(GetOrderedRewards()); }};
}

void JackpotTowerRewardsDisplayView::ShowCollectionState(bool hasRewards) {
  DescriptionPanel->SetActive(!hasRewards);
  ExitText->Owner().SetActive(!hasRewards);
  CollectText->Owner().SetActive(hasRewards);
}

void JackpotTowerRewardsDisplayView::ConfigureInitialRewards(const rewards::RewardList& burnableRewards) {
  // Grouping comes first because Add looks only at the first reward of its list. A mixed list
  // would end up whole in one item.
  for (const auto& group : rewards::RewardExtensions::GroupSameRewardPacks(burnableRewards)) Add(group);
}

Task<> JackpotTowerRewardsDisplayView::AddRewardsToDisplay(rewards::RewardList rewards, CancellationToken token) {
  RewardsScroll->SetNormalizedPosition(Axis::Vertical, 1);
  Add(rewards);
  co_await Delay(TimeSpan::FromSeconds(CollectionDelay), std::move(token));
}

void JackpotTowerRewardsDisplayView::Add(const rewards::RewardList& rewards) {
  // Must stay ahead of the calls to front() below. An empty list also leaves the exit and collect
  // texts as they were.
  if (rewards.empty()) return;
  ShowCollectionState(true);

  const auto& first = rewards.front();
  const auto found = std::ranges::find_if(_items, [&](const Item& each) {
    return JackpotTowerRewardExtensions::CanCombineWith(each.Rewards.front(), first);
  });
  Item item;
  // A matching item is taken out and inserted again below, so that it moves forward in the list.
  // Its content is moved out before the erase, which invalidates the iterator.
  if (found != _items.end()) {
    item = std::move(*found);
    _items.erase(found);
  } else {
    item.View = RewardViews->GetRewardInstance(first, *RewardsParent);
  }
  item.Rewards.insert(item.Rewards.end(), rewards.begin(), rewards.end());
  // An item without a view still keeps its rewards, so they are handed out on exit even though
  // nothing shows them.
  if (item.View) {
    RectTransform& place = item.View->Transform();
    place.Owner().SetActive(false);
    item.View->ConfigureWithTotalAmount(item.Rewards, nullptr, nullptr);
    place.SetLocalScale({1, 1, 1});
    place.SetLocalPosition({});
    place.Owner().SetActive(true);
  }

  const auto isCoins = [](const rewards::RewardList& list) {
    return rewards::TypeOf(list.front()) == rewards::RewardType::Coins;
  };
  // Coins stay in front and the latest other reward goes right behind them. The bool serves as the
  // offset: with coins and tickets in the list, a new chest gives 1, so the order becomes coins,
  // chest, tickets. Without coins in front the offset is 0.
  const bool comesSecond = !isCoins(rewards) && !_items.empty() && isCoins(_items.front().Rewards);
  _items.insert(_items.begin() + comesSecond, std::move(item));
  int index = 0;
  // The index advances only for items with a view, so the siblings are numbered without gaps.
  for (const Item& each : _items) {
    if (each.View) each.View->Transform().Owner().SetSiblingIndex(index++);
  }
}

rewards::RewardList JackpotTowerRewardsDisplayView::GetOrderedRewards() const {
  rewards::RewardList ordered;
  for (const Item& each : _items) ordered.insert(ordered.end(), each.Rewards.begin(), each.Rewards.end());
  return ordered;
}

}  // namespace qs::jackpot_tower
