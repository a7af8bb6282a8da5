/*
 * Declares the presenter that receives uncollected rewards, shows them as orbs and claims them on
 * a click. SetPayload must run before Initialize, which reads the stored list. Collect reads the
 * same list again, so it has to stay intact while the popup is open.
 */
#pragma once

#include <utility>

#include "base/task.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_final_orb_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards

namespace qs::zarnel {

class ZarnelStrikesFinalOrbPresenter final : public views::BasePresenter<ZarnelStrikesFinalOrbView>,
                                             public views::IPayloadReceiver<rewards::UncollectedRewardList> {
 public:
  void SetPayload(rewards::UncollectedRewardList rewards) override { _rewards = std::move(rewards); }
  void Initialize() override;

 private:
  // The click handler returns while the claim is still running; Collect deals with its own
  // failures.
  void OnClaimClicked() { Spawn(Collect()); }
  Task<> Collect();

  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::UncollectedRewardList _rewards;
};

}  // namespace qs::zarnel
