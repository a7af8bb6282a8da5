/*
 * Shows the orbs that the player was given and collects them when he presses the claim button. The
 * button is switched off before Claim is spawned and comes back only if collecting fails, so a
 * second click cannot start a second claim. After a success the popup closes, and the packs in the
 * result, if there are some, are revealed.
 */
#include "client/features/collectables/entry/ui/uncollected_collectable_gift_rewards_popup.h"

#include "base/promise_bridge.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"

namespace qs::collectables {

void UncollectedCollectableGiftRewardsPopupPresenter::Initialize() {
  IgnoreBackButton = true;
  View().Orbs->Initialise(rewards::RewardPacksPayload(rewards::UncollectedRewardSeq(_gifts)));
  View().ClaimButton->Clicked += {this, &UncollectedCollectableGiftRewardsPopupPresenter::OnClaimButtonClicked};
}

void UncollectedCollectableGiftRewardsPopupPresenter::OnClaimButtonClicked() {
  View().ClaimButton->Interactable = false;
  Spawn(Claim());
}

Task<> UncollectedCollectableGiftRewardsPopupPresenter::Claim() {
  rewards::UncollectedRewardsCollectionResult result;
  try {
    result = co_await ToTask(_collection.Collect(rewards::UncollectedRewardSeq(_gifts), false));
  } catch (...) {  // the helper has told the player
    // The popup may be gone by the time the wait fails.
    if (HasView()) View().ClaimButton->Interactable = true;
    co_return;
  }
  // Asked after the wait, before a view is closed or opened.
  if (HasPlayerLeft()) co_return;
  CloseView();
  if (result.Payload) _reveal.Execute(result.Payload);
}

}  // namespace qs::collectables
