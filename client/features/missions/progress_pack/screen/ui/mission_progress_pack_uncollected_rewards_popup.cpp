/*
 * Presents rewards that have been granted already. The payload supplies them and a completion
 * callback; the base class gets the rewards to display, and Collect later flies or reveals them
 * and closes the popup.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_uncollected_rewards_popup.h"

#include <utility>

#include "api/shared/records.h"
#include "client/features/collectables/collectables_show_wallet_collection_command.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "engine/waits.h"

namespace qs::missions {

void MissionProgressPackUncollectedRewardsPresenter::SetPayload(MissionProgressPackUncollectedRewardsPayload payload) {
  // Rewards without an item are dropped here, so the later steps need no null checks.
  _rewardsToShow = Seq(std::move(payload.Rewards)).Select([](const auto& each) { return each->Item; }).WhereNotNull();
  _onCompleted = std::move(payload.OnCompleted);
  SetRewards(_rewardsToShow);
}

void MissionProgressPackUncollectedRewardsPresenter::Initialize() {
  UncollectedRewardsPresenter::Initialize();
  ConfigureView();
  // Uses the rewards from the payload, so SetPayload has to run before Initialize.
  WithholdUntilClaimed(_collection.Withhold(_rewardsToShow));
  IgnoreBackButton = true;
}

// Does not pass the token on: if the popup closes meanwhile, the packs must still be revealed.
Task<> MissionProgressPackUncollectedRewardsPresenter::Collect(Vector3 claimButtonPosition, CancellationToken) {
  IgnoreBackButton = false;  // so that the player can leave the popup if the collection fails
  const auto [others, packs] = rewards::UncollectedRewardsUtilities::SplitRewardPacks(_rewardsToShow);
  // Ordinary rewards start from the button's position. Packs get their own reveal, after the popup
  // has closed.
  if (!others.empty()) _flyRewards.Execute(others, claimButtonPosition);
  co_await EndOfFrame();
  CloseView();
  if (!packs.empty()) _reveal.Execute(std::make_shared<rewards::RewardPacksPayload>(rewards::RewardSeq(packs)));
}

void MissionProgressPackUncollectedRewardsPresenter::CloseView() {
  // Takes the callback out before calling it, so a second close cannot run it again.
  if (const auto onCompleted = std::exchange(_onCompleted, nullptr)) onCompleted();
  UncollectedRewardsPresenter::CloseView();
}

}  // namespace qs::missions
