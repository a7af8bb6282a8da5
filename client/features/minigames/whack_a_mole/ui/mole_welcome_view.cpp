/*
 * Leads through intro, shop and inventory with a single button and then hides. There is no step
 * counter: the container that is active tells GoOn where the player is. A press disables the
 * button, and the animation that follows calls EnableNext at its end.
 */
#include "client/features/minigames/whack_a_mole/ui/mole_welcome_view.h"

#include "base/format.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {
namespace {

[[maybe_unused]] const bool kWelcomeIsScripted = [] {
  AnimatorScript::AddCall(AnimatorStimulus::Start(), "HandleShowComplete");
  AnimatorScript::AddCall(AnimatorStimulus::Trigger("ShowNext"), "HandleShowNextComplete");
  return true;
}();

}  // namespace

void MoleWelcomeView::OnCreated() {
  NextButton->Interactable = false;
  Shop->SetActive(false);
  Inventory->SetActive(false);
  NextButton->Clicked += {this, &MoleWelcomeView::GoOn};
}

// Only keeps the amounts. ShowInventory writes them when the player gets there.
void MoleWelcomeView::Show(int freeHammers, int newHammers) {
  _freeHammers = freeHammers;
  _newHammers = newHammers;
}

void MoleWelcomeView::GoOn() {
  NextButton->Interactable = false;
  // Asked before the shop, because SkipShopState stays true and would lead to the inventory again
  // and again.
  if (Inventory->IsActive()) return Hide();
  if (Shop->IsActive() || SkipShopState) {
    ShowInventory();
  } else {
    Shop->SetActive(true);
  }
  Intro->SetActive(false);
  PopupAnimator->SetTrigger("ShowNext");
}

void MoleWelcomeView::ShowInventory() {
  Shop->SetActive(false);
  Inventory->SetActive(true);
  FreeHammers->SetActive(true);
  // The label's text is the pattern, and the result replaces it.
  FreeHammersAmount->SetText(Format(FreeHammersAmount->GetText(), _freeHammers));
  const bool hasNewOnes = _newHammers > 0;
  FreeHammersCaption->SetActive(!hasNewOnes);
  NewHammersCaption->SetActive(hasNewOnes);
  NewHammers->SetActive(hasNewOnes);
  if (hasNewOnes) NewHammersAmount->SetText(Format(NewHammersAmount->GetText(), _newHammers));
  NextButtonText->SetText("LET'S GO!");
}

}  // namespace qs::whack_a_mole
