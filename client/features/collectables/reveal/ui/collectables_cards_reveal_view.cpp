/*
 * Steers the card table and the summary, and passes the player's clicks on as events. Cards are
 * turned one by one, then the next or the continue button clears the table and raises its own
 * event. The summary replaces the table at the end, and its claim button appears once the cascade
 * is over.
 */
#include "client/features/collectables/reveal/ui/collectables_cards_reveal_view.h"

namespace qs::collectables {

void CollectablesCardsRevealView::Initialize() {
  RevealAllButton->Clicked += {this, &CollectablesCardsRevealView::OnRevealAllClicked};
  NextButton->Clicked += {this, [this] { Spawn(ClearTable(NewCardSetStarted)); }};
  ContinueButton->Clicked += {this, [this] { Spawn(ClearTable(ContinueClicked)); }};
  ClaimButton->Clicked += {this, [this] { ClaimClicked(); }};
  RevealFlow->CardClicked += {this, [this] { CardClicked(); }};
}

void CollectablesCardsRevealView::SetupRevealView(std::int64_t tradePoints, int totalCards, bool showTradePoints) {
  _totalCards = totalCards;
  Summary->Owner().SetActive(false);
  LoadingBlocker->SetActive(false);
  RevealFlow->Show();
  RevealFlow->TradePoints->SetTradePoints(tradePoints, showTradePoints);
}

void CollectablesCardsRevealView::FillCardsList(int unopenedBoxes) {
  RevealFlow->FillCardsList(unopenedBoxes);
  ShowOnly(RevealAllButton.Get());
}

void CollectablesCardsRevealView::ShowNextStep(bool hasMoreCards) {
  ShowOnly(hasMoreCards ? NextButton.Get() : ContinueButton.Get());
}

void CollectablesCardsRevealView::ShowSummaryView(std::int64_t tradePoints, std::vector<Card> cards) {
  ShowOnly(nullptr);
  LoadingBlocker->SetActive(false);
  RevealFlow->Hide();
  Summary->Owner().SetActive(true);
  Summary->SetItems(std::move(cards));
  if (tradePoints > 0) Summary->TradePoints->SetTradePoints(tradePoints);
  Spawn(ShowCascade());
}

void CollectablesCardsRevealView::OnRevealAllClicked() {
  HideRevealAllButton();
  // Stays on until ShowSummaryView or SetupRevealView turns it off.
  LoadingBlocker->SetActive(true);
  RevealAllClicked();
}

// With nullptr no button matches, so all four are hidden.
void CollectablesCardsRevealView::ShowOnly(const Button* button) {
  for (const auto* each : {&RevealAllButton, &ContinueButton, &NextButton, &ClaimButton}) {
    (*each)->Owner().SetActive(each->Get() == button);
  }
}

Task<> CollectablesCardsRevealView::TurnCard(Card card) {
  co_await RevealFlow->RevealNextCard(std::move(card));
  // Asked after the turn has finished, so that the answer takes in this card.
  CardRevealed(RevealFlow->AreAllCardsRevealed());
}

// The buttons go first, so a second click cannot start another clearing during the animation. The
// event is held by reference across the wait, so it must be one that lives on, such as a member of
// the view.
Task<> CollectablesCardsRevealView::ClearTable(Event<>& cleared) {
  ShowOnly(nullptr);
  co_await RevealFlow->PlayOutAnimation();
  cleared();
}

Task<> CollectablesCardsRevealView::ShowCascade() {
  co_await Summary->ShowCascade();
  ShowOnly(ClaimButton.Get());
}

}  // namespace qs::collectables
