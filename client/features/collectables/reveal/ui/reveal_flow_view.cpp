/*
 * Runs one table of cards, from dealing them to clearing them away. Taps are queued in order, and
 * RevealNextCard uses up one tap for each result, sending trade points to their counter and other
 * cards to the top bar. _cards holds what lies on the table, _tappedCards only the taps that wait
 * for a result.
 */
#include "client/features/collectables/reveal/ui/reveal_flow_view.h"

#include <algorithm>

#include "engine/motion/animator_script.h"

namespace qs::collectables {
namespace {

constexpr int kFewestCountedCards = 6;
constexpr AnimatorHash kOut = "out";
constexpr AnimatorHash kOutFinished = "outFinished";

// Runs at static initialisation and pairs the out trigger with the event that PlayOutAnimation
// awaits. The bool only gives the call a place to run.
const bool kCardsLeaveWithoutArt = (AnimatorScript::Add(AnimatorStimulus::Trigger(kOut), kOutFinished), true);

}  // namespace

void RevealFlowView::FillCardsList(int unopenedBoxes) {
  const int count = std::min(unopenedBoxes, MaxCards);
  for (int i = 0; i < count; ++i) {
    auto& card = CardTemplate.Create(CardsContainer.Get());
    card.Show();
    card.OnClicked += {this, &RevealFlowView::OnCardClicked};
    // With the default of 0.2, five cards get the offsets 0, 0.2, 0.4, 0.6 and 0.8.
    card.CardWiggler->TimeOffset = TimeOffsetMultiplier * static_cast<float>(i);
    _cards.push_back(&card);
  }
  FlowAnimator->SetInteger("cardsCount", count);
}

void RevealFlowView::OnCardClicked(CollectablesCardItemView& card) {
  _tappedCards.push_back(&card);
  CardClicked();
}

Task<> RevealFlowView::RevealNextCard(std::shared_ptr<const ItemStateUpdateWithAsset> card) {
  const Handle<CollectablesCardItemView> view = _tappedCards.front();
  // Removed before the first wait, so an overlapping call takes the next tap. The queue must not
  // be empty when this method is called.
  _tappedCards.pop_front();
  if (!card) {
    // Off the list first, or AreAllCardsRevealed would go on asking a destroyed card.
    std::erase(_cards, view);
    Destroy(view->Owner());
    co_return;
  }
  co_await view->Reveal(card);
  if (card->CollectablesCardType == CollectablesCardType::TradePoints) {
    TradePoints->AddTradePoints(card->AddedPoints);
  } else {
    TopBar->HandleRevealed(*card);
  }
}

bool RevealFlowView::AreAllCardsRevealed() const {
  return std::ranges::all_of(_cards, [](const auto& card) { return card->IsRevealed(); });
}

void RevealFlowView::UpdateCardsCount(int current, int total) {
  // A total of 5 hides the count, 6 shows it.
  CardsRevealCountText->Owner().SetActive(total >= kFewestCountedCards);
  CardsRevealCountText->Translate("VIEW:COLLECTABLES_CARDS_REVEAL_CARDS_COUNT", {current, total});
}

Task<> RevealFlowView::PlayOutAnimation() {
  FlowAnimator->SetTrigger(kOut);
  co_await FlowAnimator->WaitForEventAsync(kOutFinished);
  for (const auto& card : _cards) Destroy(card->Owner());
  _cards.clear();
  TopBar->Clean();
}

}  // namespace qs::collectables
