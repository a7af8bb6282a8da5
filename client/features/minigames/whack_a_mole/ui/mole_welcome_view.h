#pragma once

#include "client/features/minigames/whack_a_mole/ui/event_popup.h"
#include "engine/ui/text.h"

namespace qs::whack_a_mole {

// Leads a new player through the event: what it is about, where the hammers come from, and those that he starts with.
class MoleWelcomeView final : public EventPopup {
 public:
  Ref<Button> NextButton{"_buttonNext"};
  Ref<Text> NextButtonText{"_buttonNextText"};
  Ref<GameObject> Intro{"_containerIntro"};
  Ref<GameObject> Shop{"_containerShop"};
  Ref<GameObject> Inventory{"_containerInventory"};
  Setting<bool> SkipShopState{"_skipShopState"};

  // In the inventory. The texts of the amounts are patterns.
  Ref<GameObject> FreeHammers{"_containerFreeHammers"};
  Ref<GameObject> NewHammers{"_containerNewHammers"};
  Ref<GameObject> FreeHammersCaption{"_freeHammersTextContainer"};  // if there are no new ones
  Ref<GameObject> NewHammersCaption{"_newHammersTextContainer"};
  Ref<Text> FreeHammersAmount{"_freeHammersAmountText"};
  Ref<Text> NewHammersAmount{"_newHammersAmountText"};

  // Called at the end of the animations.
  Operation CompleteShow{"HandleShowComplete", &MoleWelcomeView::EnableNext};
  Operation CompleteShowNext{"HandleShowNextComplete", &MoleWelcomeView::EnableNext};

  // The new hammers are those that he has won before he opened the event.
  void Show(int freeHammers, int newHammers);

 private:
  void OnCreated() override;
  void EnableNext() { NextButton->Interactable = true; }
  void GoOn();
  void ShowInventory();

  int _freeHammers = 0;
  int _newHammers = 0;
};

}  // namespace qs::whack_a_mole
