/*
 * Carries a list of gifts from the payload to the orbs on the screen, and then to the backend.
 * SetPayload only stores the list, so it has to come before Initialize, which builds the orbs from
 * it. Claim later sends the same list, so that what is shown is also what is collected.
 */
#pragma once

#include "base/task.h"
#include "client/features/rewards/item_views/final_orbs_container.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards

namespace qs::collectables {

class UncollectedCollectableGiftRewardsPopupView final : public views::RootView {
 public:
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<rewards::FinalOrbsContainer> Orbs{"_finalOrbsContainer"};
};

// Hands over orbs that the player was given. He can only leave by claiming them.
class UncollectedCollectableGiftRewardsPopupPresenter final
    : public views::BaseClosablePresenter<UncollectedCollectableGiftRewardsPopupView>,
      public views::IPayloadReceiver<rewards::UncollectedRewardList> {
 public:
  void SetPayload(rewards::UncollectedRewardList rewards) override { _gifts = std::move(rewards); }
  void Initialize() override;

 private:
  void OnClaimButtonClicked();
  // It is spawned, so it deals with a failed collection itself: the popup stays open for another
  // try.
  Task<> Claim();

  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  // Kept after a failure, because the next try sends it again.
  rewards::UncollectedRewardList _gifts;
};

}  // namespace qs::collectables
