/*
 * Hands over rewards in one of two ways, which SetPayload chooses. If the whole list is marked as
 * collected, a claim only flies the rewards to their counters; otherwise it collects them from the
 * backend. Both ways yield the packs to reveal, or null, and the reveal starts after the popup is
 * told to close. SetPayload has to come before Initialize, which reads the items and the choice.
 */
#include "client/features/collectables/entry/ui/collectables_uncollected_rewards_popup.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/features/collectables/collectables_show_wallet_collection_command.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "engine/waits.h"

namespace qs::collectables {

void CollectablesUncollectedRewardsPopupPresenter::SetPayload(rewards::UncollectedRewardList rewards) {
  _rewardsToShow = std::move(rewards);
  // Rewards without an item are left out of the display, but they stay in _rewardsToShow.
  _items = Seq(_rewardsToShow).Select([](const auto& each) { return each->Item; }).WhereNotNull();
  // One uncollected reward is enough for the backend's way: {true, false} gives false. An empty
  // list gives true, and then nothing flies and nothing is revealed.
  _mustFly = std::ranges::all_of(_rewardsToShow, [](const auto& each) { return each->Collected; });
  SetRewards(_items);
}

void CollectablesUncollectedRewardsPopupPresenter::Initialize() {
  UncollectedRewardsPresenter::Initialize();
  ConfigureView();
  // These rewards are booked already, so the counters must hold them back, or they would rise
  // before the player claims.
  if (_mustFly) WithholdUntilClaimed(_collection.Withhold(_items));
  IgnoreBackButton = true;
}

Task<> CollectablesUncollectedRewardsPopupPresenter::Collect(Vector3 claimButtonPosition, CancellationToken token) {
  const Packs packs = _mustFly ? FlyCollected(claimButtonPosition) : co_await CollectFromBackend(claimButtonPosition);
  co_await EndOfFrame(token);
  CloseView();
  if (packs) _reveal.Execute(packs);
}

Task<CollectablesUncollectedRewardsPopupPresenter::Packs>
CollectablesUncollectedRewardsPopupPresenter::CollectFromBackend(Vector3 claimButtonPosition) {
  // Starts from the full list, so that rewards without an item are collected too.
  const auto ordered = rewards::UncollectedRewardsUtilities::WithAllocatedItemsLast(_rewardsToShow);
  const auto result = co_await ToTask(_collection.Collect(ordered, claimButtonPosition, false));
  co_return result.Payload;
}

CollectablesUncollectedRewardsPopupPresenter::Packs CollectablesUncollectedRewardsPopupPresenter::FlyCollected(
    Vector3 claimButtonPosition) {
  // Cleared at once, so that the rewards of one payload fly only once.
  _mustFly = false;
  // Packs do not fly, they are opened in the reveal. Of coins and one pack, the coins fly and the
  // pack is returned; coins alone give null.
  const auto [others, packs] = rewards::UncollectedRewardsUtilities::SplitRewardPacks(_items);
  if (!others.empty()) _flyRewards.Execute(others, claimButtonPosition);
  return packs.empty() ? nullptr : std::make_shared<rewards::RewardPacksPayload>(rewards::RewardSeq(packs));
}

}  // namespace qs::collectables
