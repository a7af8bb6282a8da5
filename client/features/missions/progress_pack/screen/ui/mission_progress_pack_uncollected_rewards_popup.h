/*
 * Declares the popup that follows a claim of several objectives: a view type and its presenter.
 * The presenter receives the rewards as a payload and overrides the collecting and closing steps
 * of the shared uncollected rewards popup.
 */
#pragma once

#include "client/features/missions/progress_pack/mission_progress_pack_payloads.h"
#include "client/features/rewards/popups/uncollected_rewards_presenter.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/gui/views/payload.h"

namespace qs::collectables {
class ICollectablesShowWalletCollectionCommand;
}
namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards

namespace qs::missions {

// Adds nothing to its base; it gives the presenter template a view type of its own.
class MissionProgressPackUncollectedRewardsView final : public rewards::UncollectedRewardsView {};

// Shows the rewards that the player got for completed objectives. They are already collected; the button only flies
// them to their counters.
class MissionProgressPackUncollectedRewardsPresenter final
    : public rewards::UncollectedRewardsPresenter<MissionProgressPackUncollectedRewardsView>,
      public views::IPayloadReceiver<MissionProgressPackUncollectedRewardsPayload> {
 public:
  void SetPayload(MissionProgressPackUncollectedRewardsPayload payload) override;
  void Initialize() override;

 private:
  // Runs without regard to the token, so closing the popup does not stop it halfway.
  Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) override;
  void CloseView() override;

  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  collectables::ICollectablesShowWalletCollectionCommand& _flyRewards =
      Inject<collectables::ICollectablesShowWalletCollectionCommand>();
  // Set by SetPayload, then read by Initialize and Collect.
  rewards::RewardSeq _rewardsToShow;
  // Tells the opener that the popup closes. Empty once it has been called.
  std::function<void()> _onCompleted;
};

}  // namespace qs::missions
