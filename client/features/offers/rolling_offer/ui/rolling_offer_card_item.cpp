/*
 * Fills one place on the table with a card: its grouped rewards, its button text and the animator
 * state that goes with the card's state. Configure takes each new card and first clears what the
 * previous one left, while ChangeStateToClaimed moves the shown card on without a new Configure.
 * Clicks and the end of the claim animation leave as events, and the item itself changes no card.
 * OnCreated connects the buttons and the animator, so nothing is heard from them before it has
 * run.
 */
#include "client/features/offers/rolling_offer/ui/rolling_offer_card_item.h"

#include <utility>

#include "api/shared/records.h"
#include "base/ordered_map.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/store/store_product_extensions.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::offers {
namespace {

// One slot for each group from GroupRewards. A card with four groups shows none of them and raises
// SupportedMaximumRewardLimitCrossed.
constexpr std::size_t kMaximumRewardsSupported = 3;
constexpr std::size_t kMultiRowRewardCount = 2;
constexpr const char* kFreeOfferButtonTextKey = "VIEW:ROLLING_OFFER_FREE";
constexpr const char* kPaymentsDisabledTextKey = "PAYMENT_SHOP_NOT_AVAILABLE_BUTTON";
constexpr AnimatorHash kClaimedTrigger = "Claimed";
constexpr AnimatorHash kClaimTrigger = "Claim";
constexpr AnimatorHash kClaimFinishedEvent = "ClaimFinished";

const bool kHasSlots = AmendSkeleton<RollingOfferCardItem>("_rewardSlots", {.Count = kMaximumRewardsSupported});
[[maybe_unused]] const bool kHasHiddenTooltip = FinishSkeleton<RollingOfferCardItem>(
    [](RollingOfferCardItem& item) { item.LockedTooltip->Owner().SetActive(false); });
// Pairs the Claimed trigger with the ClaimFinished event, because the home view goes on after a
// claim only when ClaimAnimationFinished is raised.
const bool kClaimEndsWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kClaimedTrigger), kClaimFinishedEvent);
  return true;
}();

using RewardGroup = std::vector<std::shared_ptr<rewards::IReward>>;

// One group for each kind of reward: the currencies come last, and the packs before them.
std::vector<RewardGroup> GroupRewards(const RewardGroup& rewards) {
  const auto [others, packs] = rewards::UncollectedRewardsUtilities::SplitRewardPacks(rewards);
  OrderedMap<rewards::RewardType, RewardGroup> byType;
  OrderedMap<std::string, RewardGroup> byPack, byCurrency;
  for (const auto& each : others) {
    // A currency reward without a Value cannot name its currency, so it is grouped by its reward
    // type.
    const auto currency = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(each);
    (currency && currency->Value ? byCurrency[currency->Value->Type] : byType[each->Type]).push_back(each);
  }
  for (const auto& each : packs) byPack[each->Value ? each->Value->AssetId : ""].push_back(each);

  // Two rewards in the same currency, a pack and one reward of another type give three groups in
  // the order other type, pack, currency. Each group was made by a push_back, so it has a front.
  std::vector<RewardGroup> groups;
  for (const auto& each : byType) groups.push_back(each.second);
  for (const auto& each : byPack) groups.push_back(each.second);
  for (const auto& each : byCurrency) groups.push_back(each.second);
  return groups;
}

}  // namespace

void RollingOfferCardItem::OnCreated() {
  PurchaseButton->Clicked += {this, &RollingOfferCardItem::OnPurchaseClicked};
  LockedButton->Clicked += {this, &RollingOfferCardItem::OnLockedClicked};
  InfoButton->Clicked += {this, &RollingOfferCardItem::OnInfoClicked};
  CardAnimator->AddListener(kClaimFinishedEvent, {this, &RollingOfferCardItem::OnClaimFinished});
}

void RollingOfferCardItem::Configure(Card card, const rewards::RewardViewProvider& rewardViews) {
  _card = std::move(card);
  InfoButton->Owner().SetActive(false);
  ResetPurchaseButton();
  // The old views go before the return for a claimed card, so such a card is left without reward
  // views.
  for (const auto& each : std::exchange(_rewardViews, {})) {
    if (each) Destroy(*each);
  }
  if (_card->State == RollingOfferCardState::Claimed) return ChangeStateToClaimed();
  ShowRewards(rewardViews);
  ShowButtonText();
  SetLockedInteractionState(_card->State == RollingOfferCardState::Locked);
  ShowState(_card->State);
}

void RollingOfferCardItem::ShowRewards(const rewards::RewardViewProvider& rewardViews) {
  const auto groups = GroupRewards(_card->Rewards);
  BottomRewards->SetActive(groups.size() >= kMultiRowRewardCount);
  for (const auto& each : RewardSlots) each->Owner().SetActive(false);
  // The slots and the info button are off by now, so a card with too many groups shows no part of
  // its rewards.
  if (groups.size() > kMaximumRewardsSupported) return SupportedMaximumRewardLimitCrossed();

  for (std::size_t i = 0; i < groups.size(); ++i) {
    GameObject& slot = RewardSlots[i]->Owner();
    slot.SetActive(true);
    // The first reward picks the view, and the whole group goes into its total. Without a view the
    // slot stays active but empty.
    if (auto* view = rewardViews.GetRewardInstance(groups[i].front(), slot)) {
      view->ConfigureWithTotalAmount(groups[i], nullptr, nullptr);
      _rewardViews.push_back(&view->Transform().Owner());
    }
  }
  InfoButton->Owner().SetActive(_card->IsPaid && rewards::UncollectedRewardsUtilities::AnyWithType(
                                                     _card->Rewards, rewards::RewardType::RewardPack));
}

void RollingOfferCardItem::ShowButtonText() {
  const auto& text = _card->State == RollingOfferCardState::Locked ? LockedText : PurchaseText;
  // Tested first, so a free card keeps its text while payments are disabled.
  if (!_card->IsPaid) {
    text->Translate(kFreeOfferButtonTextKey);
  } else if (_card->PaymentsDisabled) {
    text->Translate(kPaymentsDisabledTextKey);
  } else {
    text->TranslateOrShow(_card->StoreProduct ? store::StoreProductExtensions::GetLocalizedPrice(*_card->StoreProduct)
                                              : "");
  }
}

void RollingOfferCardItem::ChangeStateToClaimed() {
  SetLockedInteractionState(false);
  InfoButton->Owner().SetActive(false);
  ShowState(RollingOfferCardState::Claimed);
}

// A trigger that the animator cannot follow now would move it later, so it gets none for the state that it is in.
void RollingOfferCardItem::ShowState(RollingOfferCardState state) {
  // Configure can meet a card whose state is already shown. Without this test a claimed card on
  // the last table would get Claimed again from ShowCards, and the end of that animation would
  // call ShowCards once more.
  if (std::exchange(_shownState, state) == state) return;
  if (state == RollingOfferCardState::Claimed) CardAnimator->SetTrigger(kClaimedTrigger);
  if (state == RollingOfferCardState::UnLocked) CardAnimator->SetTrigger(kClaimTrigger);
}

void RollingOfferCardItem::SetLockedInteractionState(bool isInteractable) {
  LockedButton->Interactable = isInteractable;
  if (!isInteractable) LockedTooltip->Owner().SetActive(false);
}

void RollingOfferCardItem::OnPurchaseClicked() {
  // Done before the event, so that a handler which calls ResetPurchaseButton at once is not undone
  // afterwards.
  PurchaseButton->Interactable = false;
  UnlockedCtaBtnClicked(_card, PurchaseButton->Rect().Position());
}

}  // namespace qs::offers
