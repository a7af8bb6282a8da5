/*
 * Claims a list of uncollected rewards and holds back what came out of reward packs until the
 * player has seen it. A click on the view starts Collect, which asks the helper for the rewards
 * and passes the contents of packs to the view. The view answers with RewardPackRevealed, and
 * CountOpened then hands the contents to the counters. Dispose does the same if the popup closes
 * in between.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_daily_rewards_collection_presenter.h"

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/zarnel/zarnel_strikes_extensions.h"

namespace qs::zarnel {

using rewards::RewardType;

void ZarnelStrikesDailyRewardsCollectionPresenter::Initialize() {
  View().ClaimClicked += {this, &ZarnelStrikesDailyRewardsCollectionPresenter::OnClaimClicked};
  View().RewardPackRevealed += {this, &ZarnelStrikesDailyRewardsCollectionPresenter::OnRewardPackRevealed};
  const auto items = rewards::UncollectedRewardSeq(_rewards).Select([](const auto& each) { return each->Item; });
  View().Configure(items.Any([](const auto& each) { return rewards::TypeOf(each) == RewardType::RewardPack; }),
                   ZarnelStrikesExtensions::FilterVisibleRewardsTypes(items));
}

// The popup has closed before the player could claim what was in the orb.
void ZarnelStrikesDailyRewardsCollectionPresenter::Dispose() {
  // After a normal reveal _opened is already empty, so nothing is counted twice. No button
  // position applies here, hence the constant.
  if (!_opened.empty()) CountOpened(rewards::ButtonPositionUnavailable);
}

Task<> ZarnelStrikesDailyRewardsCollectionPresenter::Collect(Vector3 position) {
  // Taken before the first co_await, because the popup may close while the helper works. After
  // that the coroutine must leave the view and the fields alone.
  const CancellationToken closed = Token();
  try {
    const auto ordered = rewards::UncollectedRewardsUtilities::WithAllocatedItemsLast(_rewards);
    const auto result = co_await ToTask(_collection.Collect(ordered, position, false));
    if (closed.IsCancelled()) co_return;
    if (result.Payload) {
      result.Payload->TakeOver();
      _opened = result.Payload->GetAllRewardsFromRewardPacks();
      _withheld = std::move(result.Payload->Withheld);
    }
    // With no pack contents there is nothing to reveal, so the popup closes at once.
    if (_opened.empty()) co_return CloseView();
    View().RevealRewardPack(_opened);
  } catch (...) {  // the helper has told the player
    if (!closed.IsCancelled()) View().OfferAgain();
  }
}

void ZarnelStrikesDailyRewardsCollectionPresenter::OnRewardPackRevealed(Vector3 position) {
  CountOpened(position);
  CloseView();
}

void ZarnelStrikesDailyRewardsCollectionPresenter::CountOpened(Vector3 from) {
  // The holds are released before the counters are synchronised, since held rewards are left out
  // of them. The exchange empties _opened, so the Dispose that follows CloseView finds nothing
  // left.
  _withheld.clear();
  _collection.SynchroniseRewards(std::exchange(_opened, {}), from, true, false);
}

}  // namespace qs::zarnel
