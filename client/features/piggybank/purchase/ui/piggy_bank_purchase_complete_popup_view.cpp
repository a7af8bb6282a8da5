/*
 * Plays the smashing of the bought banks and then reveals the rewards, each with a text on how
 * much the stamps have added. If the product type has a smashing sequence, the rewards stay hidden
 * until its Smashed event leads to OnSmashed; if not, they are shown without waiting.
 * SetupRewardsView stores the rewards, and ConfigureRewardView later compares them with the bonus
 * rewards, item by item, to choose the text.
 */
#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_popup_view.h"

#include <algorithm>

#include "base/log/log.h"
#include "client/features/payments/product_types.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_reward_view.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::piggybank {
namespace {

using rewards::WrappedRewardExtension;
using rewards::WrappedRewardType;

constexpr widgets::LocalizableKey kFromOneBank("PIGLETS:PURCHASED_REWARD_0");
constexpr widgets::LocalizableKey kFromAllBanks("PIGLETS:PURCHASED_REWARD_1");

// Puts the claim button under the rewards' canvas group, so that SetRewardsViewStatus(false) also
// keeps it from being tapped before the banks are smashed.
[[maybe_unused]] const bool kHidesItsRewardsWithoutArt =
    FinishSkeleton<PiggyBankPurchaseCompletePopupView>([](PiggyBankPurchaseCompletePopupView& view) {
      view.ClaimButton->Owner().SetParent(&view.RewardsCanvasGroup->Owner());
    });

// Null if the list has no reward of this type.
std::shared_ptr<const rewards::WrappedReward> FirstOf(const rewards::WrappedRewardList& rewards,
                                                      WrappedRewardType type) {
  const auto found = std::ranges::find(rewards, type, [](const auto& each) { return each->Type; });
  return found == rewards.end() ? nullptr : *found;
}

}  // namespace

void PiggyBankPurchaseCompletePopupView::SetupPiggyBankStampsView(bool areStampsAvailable,
                                                                  const IPiggyBankStampsReader& stamps) {
  const bool isShown = areStampsAvailable && !stamps.IsReadyToCollect();
  StampsPanel->SetActive(isShown);
  if (isShown) StartRoutine(ShowStamps(stamps));
}

Routine PiggyBankPurchaseCompletePopupView::ShowStamps(const IPiggyBankStampsReader& stamps) {
  // The reference is used again after the wait, so the stamps must outlive this frame.
  co_yield Wait::EndOfFrame();
  StampsPanel->Initialise(stamps, true, false);
}

void PiggyBankPurchaseCompletePopupView::SetupSmashingSequenceView(
    const std::string& productType, const std::vector<std::shared_ptr<IPiggyBank>>& banks,
    const GameObject* zarnelCostume) {
  const auto isFor = [&](const auto& each) { return *each->ProductType == productType; };
  const auto found = std::ranges::find_if(SmashingSequences, isFor);
  // Tells the base view whether to hold back its show. It must be true only if a sequence exists,
  // because nothing but OnSmashed starts the show then.
  StartShowViewManually = found != SmashingSequences.end();
  if (!StartShowViewManually) {
    // Leaves the rewards switched on, so a product without a sequence can still be claimed.
    return Log::Warn(this, "Unable to find smashing sequence view for ProductType: " + productType);
  }
  auto& sequence = (*found)->SmashingSequence.Create(SmashingSequenceContainer.Get());
  sequence.SetupView(banks, zarnelCostume);
  SetRewardsViewStatus(false);
  // Subscribes before the sequence starts, so that its end cannot be missed.
  sequence.Smashed += {this, &PiggyBankPurchaseCompletePopupView::OnSmashed};
  sequence.StartSmashingSequence();
}

void PiggyBankPurchaseCompletePopupView::OnSmashed() {
  SetRewardsViewStatus(true);
  StartShowView();
}

// The canvas governs what is seen and the group what can be touched. Both change together, or
// hidden rewards could still take the taps meant for the banks.
void PiggyBankPurchaseCompletePopupView::SetRewardsViewStatus(bool isOn) {
  RewardsCanvas->SetEnabled(isOn);
  RewardsCanvasGroup->Interactable = isOn;
  RewardsCanvasGroup->CatchesTouches = isOn;
}

void PiggyBankPurchaseCompletePopupView::SetupRewardsView(const std::string& productType,
                                                          const rewards::RewardSeq& rewards,
                                                          const rewards::RewardSeq& bonusRewards,
                                                          bool hasSpecialRewards) {
  _rewards = WrappedRewardExtension::ToWrappedRewards(rewards);
  _bonusRewards = WrappedRewardExtension::ToWrappedRewards(bonusRewards);
  _hasSpecialRewards = hasSpecialRewards;
  SubHeader->Translate(productType == payments::ProductType::Bundle ? kFromAllBanks : kFromOneBank);

  // What counts is whether there are bonus rewards, not their amount: an entry of 0 coins is
  // enough.
  const bool haveStampsHelped = !_bonusRewards.empty() || _hasSpecialRewards;
  if (haveStampsHelped) {
    MainContainerRectTransform->SetSize(Axis::Vertical, static_cast<float>(*StampRewardsHeight));
  }
  StampRewardsDescription->SetActive(haveStampsHelped);
}

void PiggyBankPurchaseCompletePopupView::ConfigureRewardView(WrappedRewardType type, CanvasGroup& group) {
  UncollectedRewardsView::ConfigureRewardView(type, group);
  // An item without this component simply gets no text.
  if (auto* item = group.Owner().Get<PiggyBankPurchaseCompleteRewardView>()) Describe(type, *item);
}

void PiggyBankPurchaseCompletePopupView::Describe(WrappedRewardType type,
                                                  PiggyBankPurchaseCompleteRewardView& item) const {
  using enum WrappedRewardType;
  // Coins with a bonus are compared: 300 now and 100 without stamps give 3. The division drops the
  // remainder, so 250 gives 2 and 50 gives 0. An amount of 0 without stamps would divide by zero,
  // so it gives 0 as well. The orb goes on to the next branch, even in a purchase with both kinds
  // of help.
  if (!_bonusRewards.empty() && (type == Coins || type == Zarnel || type == Gems)) {
    const auto reward = FirstOf(_rewards, type);
    const auto bonus = FirstOf(_bonusRewards, type);
    // Without a counterpart there is no ratio to tell, and the item keeps the description it has.
    if (!reward || !bonus) return;
    const std::int64_t withoutStamps = WrappedRewardExtension::GetAmount(bonus);
    item.SetRewardMultiplier(withoutStamps > 0 ? WrappedRewardExtension::GetAmount(reward) / withoutStamps : 0);
  } else if (_hasSpecialRewards && type == RewardPack) {
    item.SetDefaultDescription();
  } else {
    item.SetDisabledDescription();
  }
}

// The rewards fly to their counters over everything else, so what they leave must not stay on top.
void PiggyBankPurchaseCompletePopupView::HandleClaimButtonClick() {
  // The base handles the claim first; the sorting is given up only afterwards.
  UncollectedRewardsView::HandleClaimButtonClick();
  RewardsCanvas->OverrideSorting = false;
}

}  // namespace qs::piggybank
