/*
 * Switches one popup between its coin layout and its free spin layout, and turns button clicks
 * into events. Each Configure method picks the layout through ShowPart and then sets the text. The
 * click handlers disable their buttons before they raise the event, so a second click cannot
 * repeat it, and nothing here enables them again.
 */
#include "client/features/offers/out_of_coins/ui/out_of_coins_win_view.h"

#include <utility>

#include "base/format.h"

namespace qs::offers {

void OutOfCoinsWinView::Initialize() {
  BaseClosableView::Initialize();
  GoToSlotButton->Clicked += {this, &OutOfCoinsWinView::OnGoToSlotClicked};
  CollectJackpotButton->Clicked += {this, &OutOfCoinsWinView::OnCollectJackpotClicked};
}

void OutOfCoinsWinView::ConfigureJackpot(std::int64_t amount) {
  ShowPart(false);
  JackpotAmount->SetText(Format("{0:N0}", amount));
}

void OutOfCoinsWinView::ConfigureGame(std::string gameName) {
  ShowPart(true);
  GameName->SetText(std::move(gameName));
}

// The coins can only be collected, but the player may keep the free spin for later.
void OutOfCoinsWinView::ShowPart(bool isToken) {
  JackpotRoot->SetActive(!isToken);
  TokenRoot->SetActive(isToken);
  CloseButton->Owner().SetActive(isToken);
}

void OutOfCoinsWinView::OnGoToSlotClicked() {
  GoToSlotButton->Interactable = false;
  CloseButton->Interactable = false;
  GoToSlotClicked();
}

void OutOfCoinsWinView::OnCollectJackpotClicked() {
  CollectJackpotButton->Interactable = false;
  CollectJackpotClicked(CollectJackpotButton->Rect().Position());
}

}  // namespace qs::offers
