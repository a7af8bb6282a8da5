/*
 * Shows the popup in one or two stages. Configure displays either the reward list or, for packs
 * alone, the closed bundle. The open button raises ClaimClicked, and if packs were opened the
 * presenter calls RevealRewardPack, which plays the bundle and shows the contents after a delay.
 * The claim button appears with them and raises RewardPackRevealed.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_daily_rewards_collection_view.h"

#include <utility>

#include "api/shared/records.h"
#include "client/core/utils/timing/timer.h"

namespace qs::zarnel {

void ZarnelStrikesDailyRewardsCollectionView::Initialize() {
  ClaimButton->Owner().SetActive(false);
  OpenButton->Clicked += {this, &ZarnelStrikesDailyRewardsCollectionView::OnOpenClicked};
  ClaimButton->Clicked += {this, &ZarnelStrikesDailyRewardsCollectionView::OnClaimClicked};
}

// The others count as soon as the orb opens, so the player sees them beside it.
void ZarnelStrikesDailyRewardsCollectionView::Configure(bool hasRewardPack, const rewards::RewardSeq& rewards) {
  const auto isPack = [](const auto& each) { return rewards::TypeOf(each) == rewards::RewardType::RewardPack; };
  // Coins with a pack give false, so the list is shown and the bundle stays hidden. One pack alone
  // gives true. The flag keeps an empty list from counting as an orb alone.
  const bool isOrbAlone = hasRewardPack && rewards.All(isPack);
  ShowBundle(isOrbAlone);
  if (isOrbAlone) return;
  DailyRewards->SetRewards(rewards);
  ZarnelAnimation->Play();
}

void ZarnelStrikesDailyRewardsCollectionView::ShowBundle(bool isShown) {
  BundleContainer->SetActive(isShown);
  BundleAnimator->SetEnabled(isShown);
}

void ZarnelStrikesDailyRewardsCollectionView::RevealRewardPack(std::vector<std::shared_ptr<rewards::IReward>> rewards) {
  DailyRewards->Clear();
  ShowBundle(true);
  BundleAnimator->SetBool(Claimed, true);
  // The closure owns the rewards, because the parameter is gone by the time the delay ends.
  utils::SetTimeout(*this, {this, [this, rewards = std::move(rewards)] { ShowRewards(rewards); }}, RevealDelay);
}

void ZarnelStrikesDailyRewardsCollectionView::ShowRewards(const rewards::RewardSeq& rewards) {
  DailyRewards->SetRewards(rewards);
  DailyRewardsAnimation->Play();
  ZarnelAnimation->Play();
  ClaimButton->Owner().SetActive(true);
}

void ZarnelStrikesDailyRewardsCollectionView::OnOpenClicked() {
  // Hidden so that a claim cannot be sent twice. OfferAgain brings the button back after a
  // failure.
  OpenButton->Owner().SetActive(false);
  ClaimClicked(OpenButton->Rect().Position());
}

void ZarnelStrikesDailyRewardsCollectionView::OnClaimClicked() {
  ClaimButton->Interactable = false;
  RewardPackRevealed(ClaimButton->Rect().Position());
}

}  // namespace qs::zarnel
