/*
 * Claims the orbs when the player clicks and hands the result to the reveal command. Initialize
 * configures the view from the payload; a failed claim makes the button usable again.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_final_orb_presenter.h"

#include "base/promise_bridge.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"

namespace qs::zarnel {

void ZarnelStrikesFinalOrbPresenter::Initialize() {
  View().ClaimClicked += {this, &ZarnelStrikesFinalOrbPresenter::OnClaimClicked};
  View().Configure(rewards::RewardPacksPayload(rewards::UncollectedRewardSeq(_rewards)));
}

// The reveal replaces the popup.
Task<> ZarnelStrikesFinalOrbPresenter::Collect() {
  const CancellationToken closed = Token();
  try {
    const auto result = co_await ToTask(_collection.Collect(_rewards, false));
    if (closed.IsCancelled()) co_return;
    // The popup closes itself when there is no payload or when the command returns false, as no
    // reveal then takes its place.
    if (!result.Payload || !_reveal.Execute(result.Payload)) CloseView();
  } catch (...) {  // the helper has told the player
    if (!closed.IsCancelled()) View().OfferAgain();
  }
}

}  // namespace qs::zarnel
