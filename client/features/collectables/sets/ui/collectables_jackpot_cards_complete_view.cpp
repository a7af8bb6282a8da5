/*
 * Shows the jackpot reward in two phases: a loading panel while the claim is under way, then the
 * claim button.
 */
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_complete_view.h"

#include "api/collectables/records.h"
#include "client/features/collectables/cards/jackpot_letters_view_helper.h"
#include "client/features/collectables/domain/set.h"

namespace qs::collectables {

void CollectablesJackpotCardsCompleteView::Initialize() {
  ToggleTopBar(false);
  ClaimButton->Clicked += {this, &CollectablesJackpotCardsCompleteView::OnClaimClicked};
}

void CollectablesJackpotCardsCompleteView::OnClaimClicked() {
  // Nothing here enables the button again, so a second click cannot start another collection.
  ClaimButton->Interactable = false;
  ClaimButtonClicked(ClaimButton->Rect().Position());
}

void CollectablesJackpotCardsCompleteView::SetupView(const SpecialReward& reward) {
  LoadingPanel->SetActive(true);
  ClaimButton->Owner().SetActive(false);
  const auto show = [this](const char* description, const auto& won) {
    // The text is set even if there is no reward information; the reward view then stays as it
    // was.
    Description->Translate(description);
    if (won) Reward->ConfigureWithTotalAmount(rewards::RewardSeq(won->Rewards), nullptr, nullptr);
  };
  // With a limit of 5 and 4 winners, 1 jackpot is left and the limited reward is shown. With 5
  // winners or more it is the consolation reward.
  if (reward.PlayerLimit() - reward.PlayersCollected() < 1) {
    show("VIEW:COLLECTABLESJACKPOTCARDS_COMPLETE_DESCRIPTION_1", reward.ConsolationRewardsInfo());
  } else {
    show("VIEW:COLLECTABLESJACKPOTCARDS_COMPLETE_DESCRIPTION_0", reward.LimitedRewardsInfo());
  }
  JackpotLettersViewHelper::SetupJackpotLetters(_assets, JackpotLetters);
}

void CollectablesJackpotCardsCompleteView::EnableClaimAcknowledgement() {
  LoadingPanel->SetActive(false);
  ClaimButton->Owner().SetActive(true);
}

}  // namespace qs::collectables
