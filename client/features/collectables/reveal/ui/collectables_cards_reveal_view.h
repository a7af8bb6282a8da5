#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/collectables/reveal/ui/reveal_flow_view.h"
#include "client/features/collectables/reveal/ui/summary_view.h"
#include "client/gui/views/root_view.h"

namespace qs::collectables {

// Lets the player turn his cards on a table, then lists what they have brought.
class CollectablesCardsRevealView final : public views::RootView {
 public:
  using Card = std::shared_ptr<const ItemStateUpdateWithAsset>;

  Event<> CardClicked;
  Event<bool> CardRevealed;  // carries whether all cards on the table are face up
  Event<> RevealAllClicked;
  Event<> NewCardSetStarted;  // the table is empty for the next cards
  Event<> ContinueClicked;    // the table is empty, and there are no more cards
  Event<> ClaimClicked;

  Ref<RevealFlowView> RevealFlow{"_revealFlowView"};
  Ref<SummaryView> Summary{"_summaryView"};
  Ref<Button> RevealAllButton{"_revealAllButton"};
  Ref<Button> ContinueButton{"_continueButton"};
  Ref<Button> NextButton{"_nextButton"};
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<GameObject> LoadingBlocker{"_loadingBlocker"};  // while all boxes are opened at once

  void Initialize() override;

  void SetupRevealView(std::int64_t tradePoints, int totalCards, bool showTradePoints);
  void FillCardsList(int unopenedBoxes);
  // For the card that was tapped first. Null if its box was empty.
  void RevealCard(Card card) { Spawn(TurnCard(std::move(card))); }
  void UpdateOpenedCardsCount(int openedCards) { RevealFlow->UpdateCardsCount(openedCards, _totalCards); }
  void HideRevealAllButton() { RevealAllButton->Owner().SetActive(false); }
  // After the last card on the table.
  void ShowNextStep(bool hasMoreCards);
  // No trade points are shown if there are none.
  void ShowSummaryView(std::int64_t tradePoints, std::vector<Card> cards);

 private:
  void OnRevealAllClicked();
  void ShowOnly(const Button* button);
  Task<> TurnCard(Card card);
  Task<> ClearTable(Event<>& cleared);
  Task<> ShowCascade();

  int _totalCards = 0;
};

}  // namespace qs::collectables
