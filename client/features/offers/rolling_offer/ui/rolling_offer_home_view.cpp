/*
 * Shows a table of up to three cards and leads from one table to the next. SetupCards brings the
 * first; after a claim the presenter calls StartClaimAnimation and UpdateCards, and the item's
 * ClaimAnimationFinished decides what follows: the completed state, nothing after the expiry, the
 * cards at once, or an animation whose end event calls ShowCards. The items' clicks are passed on
 * as events of the view, and the presenter answers them.
 */
#include "client/features/offers/rolling_offer/ui/rolling_offer_home_view.h"

#include <algorithm>
#include <utility>

#include "engine/assets/skeleton_rule.h"

namespace qs::offers {
namespace {

constexpr AnimatorHash kNoCardsTrigger = "NoCards";
constexpr AnimatorHash kUpdateRewardsTrigger = "UpdateRewards";
constexpr AnimatorHash kCardsTrigger = "CardsAnim";
constexpr AnimatorHash kCardsFinishedEvent = "CardAnimationFinished";
constexpr AnimatorHash kNoMoreCardsTrigger = "NoMoreCards";
constexpr AnimatorHash kNoMoreCardsFinishedEvent = "NoMoreCardAnimationFinished";
constexpr AnimatorHash kStopReshuffleTrigger = "StopReshuffle";
constexpr AnimatorHash kReshuffledEvent = "ReshuffeAnimationFinished";  // spelt so in the templates

// The presenter puts the same number of cards on a table at most.
const bool kHasThreeCards = AmendSkeleton<RollingOfferHomeView>("_cards", {.Count = 3});
[[maybe_unused]] const bool kHasHiddenPanels = FinishSkeleton<RollingOfferHomeView>([](RollingOfferHomeView& view) {
  view.AllOffersClaimedPanel->SetActive(false);
  view.ReplayPanel->SetActive(false);
  view.ExpiredPopup->SetActive(false);
});
// The view waits for these end events before it goes on, so each trigger is paired with its event.
const bool kCardsMoveWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kCardsTrigger), kCardsFinishedEvent);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kNoMoreCardsTrigger), kNoMoreCardsFinishedEvent);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kStopReshuffleTrigger), kReshuffledEvent);
  return true;
}();

}  // namespace

void RollingOfferHomeView::Initialize() {
  BaseClosableView::Initialize();
  ExpiredPopupButton->Clicked += {this, &RollingOfferHomeView::OnExpiredPopupClicked};
  for (const auto& each : CardItems) {
    each->InfoButtonClicked += {this, [this](const Card& card) { InfoButtonClicked(card); }};
    each->UnlockedCtaBtnClicked += {this, [this](const Card& card, Vector3 from) { CtaButtonClicked(card, from); }};
    each->SupportedMaximumRewardLimitCrossed += {this, [this] { SupportedMaximumRewardLimitCrossed(); }};
    each->ClaimAnimationFinished += {this, &RollingOfferHomeView::OnClaimAnimationFinished};
  }
  HomeAnimator->AddListener(kCardsFinishedEvent, {this, &RollingOfferHomeView::ShowCards});
  HomeAnimator->AddListener(kNoMoreCardsFinishedEvent, {this, &RollingOfferHomeView::OnNoMoreCardAnimationFinished});
  ShuffleAnimator->AddListener(kReshuffledEvent, {this, &RollingOfferHomeView::OnReshuffled});
}

void RollingOfferHomeView::SetMarketingLogo(std::shared_ptr<Texture> logo) {
  if (logo) MarketingLogo->SetTexture(std::move(logo));
}

void RollingOfferHomeView::SetupCards(Table table) {
  _table = std::move(table);
  if (IsCompleted()) return ShowCompletedState();
  if (_table.NoMoreCardsInDeck) {
    HomeAnimator->SetTrigger(kNoCardsTrigger);
    // Set before ShowCards, because a card that is already claimed gets the Claimed trigger there,
    // and OnClaimAnimationFinished must then find the last table.
    _isLastTable = true;
  }
  ShowCards();
}

bool RollingOfferHomeView::IsCompleted() const {
  // A table without cards counts as completed too.
  return std::ranges::all_of(_table.Cards,
                             [](const Card& each) { return each->State == RollingOfferCardState::Claimed; });
}

void RollingOfferHomeView::ShowCompletedState() {
  Title->SetActive(false);
  CardsPanel->SetActive(false);
  // After the expiry there is no replay, even if the table allows one. The event makes the
  // presenter open the replay panel and start the replay.
  if (_table.ReplayEnabled && !_hasExpired) {
    ReplayViewShown();
  } else {
    AllOffersClaimedPanel->SetActive(true);
  }
}

void RollingOfferHomeView::ShowCards() {
  // With two cards on the table the third item is left as it is.
  for (std::size_t i = 0; i < std::min(CardItems.size(), _table.Cards.size()); ++i) {
    CardItems[i]->Configure(_table.Cards[i], *RewardViews);
  }
}

void RollingOfferHomeView::StartClaimAnimation(const Card& claimed) {
  // No locked button answers while the claim is shown. Configure switches it on again for a card
  // that is still locked.
  for (const auto& each : CardItems) each->SetLockedInteractionState(false);
  if (auto* item = FindItem(claimed)) item->ChangeStateToClaimed();
}

void RollingOfferHomeView::OnClaimAnimationFinished() {
  // Tested before the expiry, so a table with no card left to claim shows its completed state even
  // then.
  if (IsCompleted()) return ShowCompletedState();
  if (_hasExpired) return;
  if (_isLastTable) return ShowCards();
  HomeAnimator->SetTrigger(kUpdateRewardsTrigger);
  // While cards remain in the deck, CardsAnim ends in ShowCards. The first table without any gets
  // NoMoreCards instead, whose end sets _isLastTable, so later claims skip both animations.
  HomeAnimator->SetTrigger(_table.NoMoreCardsInDeck ? kNoMoreCardsTrigger : kCardsTrigger);
}

void RollingOfferHomeView::OnNoMoreCardAnimationFinished() {
  _isLastTable = true;
  ShowCards();
}

void RollingOfferHomeView::ResetOfferCardPurchaseButton(const Card& card) {
  if (auto* item = FindItem(card)) item->ResetPurchaseButton();
}

RollingOfferCardItem* RollingOfferHomeView::FindItem(const Card& card) const {
  // An item has no card before its first Configure, so Shown is tested before its Id is read.
  const auto found =
      std::ranges::find_if(CardItems, [&](const auto& each) { return each->Shown() && each->Shown()->Id == card->Id; });
  return found == CardItems.end() ? nullptr : found->Get();
}

void RollingOfferHomeView::ShowExpiredPopup() {
  // Also keeps OnClaimAnimationFinished from bringing new cards and ShowCompletedState from
  // starting a replay.
  _hasExpired = true;
  ExpiredPopup->SetActive(true);
}

void RollingOfferHomeView::ShowReplayPanel() {
  ReplayPanel->SetActive(true);
  // A stop trigger left over from before would end the new shuffle too early.
  ShuffleAnimator->ResetTrigger(kStopReshuffleTrigger);
}

void RollingOfferHomeView::StopReshuffleAnimation() { ShuffleAnimator->SetTrigger(kStopReshuffleTrigger); }

}  // namespace qs::offers
