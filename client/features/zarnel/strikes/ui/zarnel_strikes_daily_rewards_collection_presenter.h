/*
 * Declares the presenter that takes a list of uncollected rewards as its payload and drives the
 * popup for them. The payload has to arrive before Initialize, which configures the view from it.
 * The list is kept for the claim, while two further fields carry pack contents from the claim to
 * the reveal.
 */
#pragma once

#include <utility>
#include <vector>

#include "base/task.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_daily_rewards_collection_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
}

namespace qs::zarnel {

class ZarnelStrikesDailyRewardsCollectionPresenter final
    : public views::BasePresenter<ZarnelStrikesDailyRewardsCollectionView>,
      public views::IPayloadReceiver<rewards::UncollectedRewardList> {
 public:
  void SetPayload(rewards::UncollectedRewardList rewards) override { _rewards = std::move(rewards); }
  void Initialize() override;
  void Dispose() override;

 private:
  // Spawn runs the coroutine without making the click handler wait for it.
  void OnClaimClicked(Vector3 position) { Spawn(Collect(position)); }
  Task<> Collect(Vector3 position);
  void OnRewardPackRevealed(Vector3 position);
  void CountOpened(Vector3 from);

  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();

  // Stays as it was after a failed claim, so a new click can try again with the same list.
  rewards::UncollectedRewardList _rewards;
  std::vector<std::shared_ptr<rewards::IReward>> _opened;  // from the orbs, until they fly to the counters
  std::vector<std::shared_ptr<void>> _withheld;            // the counters leave them out until then
};

}  // namespace qs::zarnel
