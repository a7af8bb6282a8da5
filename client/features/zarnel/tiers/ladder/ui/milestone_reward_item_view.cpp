/*
 * Shows one milestone of the ladder and decides when its collect button can be pressed. Configure
 * draws everything once; RefreshRewardDisplay then updates the state and rebuilds the rewards only
 * when needed. Whether the button reacts depends on two stored flags, one for the milestone's
 * state and one for a running request, which are combined in a single place. Clicks on the collect
 * and trade buttons are passed on as events.
 */
#include "client/features/zarnel/tiers/ladder/ui/milestone_reward_item_view.h"

#include <algorithm>

#include "client/features/rewards/reward.h"
#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/zarnel/milestone_rewards_data.h"

template class qs::KnownComponent<qs::zarnel::MilestoneRewardItemView>;

namespace qs::zarnel {
namespace {

constexpr AnimatorHash kFrenzyActive = "FrenzyActive";

}  // namespace

void MilestoneRewardItemView::OnCreated() {
  Animator->KeepsState = true;
  MilestoneAnimator->KeepsState = true;
  CollectButton->Clicked += {this, [this] { CollectClicked(CollectButton->Rect().Position()); }};
  TradeButtons->ShowDiamondConfirmationPopup += {this, [this](auto) { ShowDiamondConfirmationPopup(); }};
  TradeButtons->GetMoreClicked += {this, [this](const auto&) { OpenShop(shop::ShopTab::Diamonds); }};
}

void MilestoneRewardItemView::Configure(const rewards::RewardMilestone& milestone, bool isUnlocked,
                                        bool isFrenzyActive) {
  // ShowRewards and ShowState both read this flag, so it is stored before them.
  _isFrenzyActive = isFrenzyActive;
  HideTradeButton();
  SetRequiredPoints(milestone.RequiredQSPoints);
  ShowRewards(milestone);
  ShowState(milestone, isUnlocked);
}

void MilestoneRewardItemView::RefreshRewardDisplay(const rewards::RewardMilestone& milestone, bool isUnlocked,
                                                   bool isFrenzyActive) {
  // The reward list depends on the frenzy, so it is rebuilt when that flips. Other changes to the
  // milestone's rewards reach the state below, but not the list.
  if (_isFrenzyActive != isFrenzyActive) {
    _isFrenzyActive = isFrenzyActive;
    ShowRewards(milestone);
  }
  ShowState(milestone, isUnlocked);
}

void MilestoneRewardItemView::ShowRewards(const rewards::RewardMilestone& milestone) {
  std::vector<std::shared_ptr<rewards::IReward>> rewards;
  for (const auto& each : milestone.Rewards) rewards.push_back(each->RawReward);
  rewards::RewardsListOptions options;
  // The cast gives null for an extra reward of another kind. The multiplier is passed on even
  // without a frenzy; only the extra view needs both.
  options.RewardMultiplier = std::dynamic_pointer_cast<rewards::BaseMultiplierReward>(milestone.MilestoneExtraReward);
  options.UseExtraRewardsView = options.RewardMultiplier && _isFrenzyActive;
  RewardsList->SetRewards(std::move(rewards), options);
  if (const auto* boosted = dynamic_cast<BoostedRewardData*>(milestone.MilestoneExtraReward.get())) {
    RewardsList->SetExtraRewards(boosted->BoostedRewards, _isFrenzyActive);
  }
}

void MilestoneRewardItemView::ShowState(const rewards::RewardMilestone& milestone, bool isUnlocked) {
  const auto& rewards = milestone.Rewards;
  if (!rewards.empty() && rewards.front()->Autocollect) CollectButton->Owner().SetActive(false);
  // all_of is true for an empty list, so a milestone without rewards counts as collected.
  const bool isCollected = std::ranges::all_of(rewards, [](const auto& each) { return each->IsCollected(); });
  SetRewardCollected(isCollected, isUnlocked);
  SetIsUnlocked(isUnlocked);
  MilestoneAnimator->SetBool(kFrenzyActive, milestone.MilestoneExtraReward && _isFrenzyActive && !isCollected);
}

void MilestoneRewardItemView::SetRewardCollected(bool isCollected, bool isUnlocked) {
  CollectButtonStyle->ApplyStyles(isUnlocked ? *UnlockedStyles : *LockedStyles);
  // The button of an unlocked milestone rests only if the reward is collected, or while it is being collected.
  CollectButtonLabel->SetDisabledLocalisation(isUnlocked ? CollectedKey : UncollectedKey);
  _isCollectable = isUnlocked && !isCollected;
  // Applies the new _isCollectable to the button while keeping a running request: a refresh during
  // collection leaves the button disabled.
  SetIsBeingCollected(_isBeingCollected);
  // The container also calls this function directly after a collection, without ShowState, so the
  // frenzy effect has to end here too.
  if (isCollected && _isFrenzyActive) MilestoneAnimator->SetBool(kFrenzyActive, false);
}

// Other rewards can refresh the row meanwhile.
void MilestoneRewardItemView::SetIsBeingCollected(bool isBeingCollected) {
  _isBeingCollected = isBeingCollected;
  // When a request ends, the button comes back only if the milestone is still unlocked and
  // uncollected.
  CollectButton->Interactable = _isCollectable && !isBeingCollected;
}

void MilestoneRewardItemView::SetTradeButton(const wallet::BasicDiamondTradeViewModel& trade) {
  TradeButtons->Owner().SetActive(true);
  TradeButtons->SetupStaticView(trade);
}

}  // namespace qs::zarnel
