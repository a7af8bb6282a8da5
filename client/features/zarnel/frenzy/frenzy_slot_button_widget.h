#pragma once

#include "base/event.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// A slot game's button that opens a web page while a frenzy runs.
class FrenzySlotButtonWidget final : public views::SubView {
 public:
  Event<> RedirectButtonClicked;
  Event<bool> SlotButtonStatusChanged;  // whether it is shown now

  Ref<GameObject> RootObject{"_rootObject"};
  Ref<Button> RedirectButton{"_redirectButton"};
  Ref<widgets::VerboseTimer> CountDownTimer{"_countDownTimer"};

  bool IsSlotButtonActive() const { return RootObject->IsActive(); }
  void ToggleButtonWidget(bool isShown) {
    RootObject->SetActive(isShown);
    SlotButtonStatusChanged(isShown);
  }
  void ToggleButtonInteraction(bool isOn) { RedirectButton->Interactable = isOn; }
  void SetTimeRemaining(TimeSpan time) { CountDownTimer->SetTime(time); }

 private:
  void OnCreated() override {
    RedirectButton->Clicked += {this, [this] { RedirectButtonClicked(); }};
  }
};

}  // namespace qs::zarnel
