#pragma once

#include <optional>
#include <string>

#include "base/time.h"
#include "client/features/slots/game_screen/ui/bottom_bar_button.h"
#include "client/features/slots/player/slot_bottom_bar_state.h"
#include "client/gui/widgets/rest_after_tap.h"
#include "engine/ui/text.h"

namespace qs::slots {

// The spin button, with one face for each state. A tap spins, and holding it toggles auto spin.
class SpinButtonView final : public Component {
 public:
  struct ItemByState {
    Ref<BottomBarButton> Button{"Button"};
    Ref<Text> PrimaryText{"PrimaryText"};
    Ref<Text> SecondaryText{"SecondaryText"};
    Setting<BottomBarSpinState> State{"State"};
  };

  Event<> SpinClicked;
  // Raised once, when the button has been held long enough.
  Event<> AutoSpinToggled;

  RecordList<ItemByState> ButtonByState{"_buttonByState"};
  Setting<float> SecondsToAutoSpin{"_secondsToAutoSpin", 1};

  void SetSpinButtonInteractable(bool interactable);
  // Makes the button unusable for a moment.
  void Rest();
  void SetState(BottomBarSpinState state);
  // These set the texts of the current face only.
  void SetPrimaryText(std::string text);
  void SetSecondaryText(std::string text);

 private:
  void OnUpdate(float seconds) override;
  void RefreshInteractable();
  void OnButtonDown();
  void OnButtonUp();
  void ForgetPress();
  bool IsHeldLongEnough(DateTime clickStamp) const;

  const ItemByState* _currentState = nullptr;
  bool _isInteractable = true;
  widgets::RestAfterTap _rest;
  std::optional<DateTime> _clickStamp;  // of a press that has had no effect yet
};

}  // namespace qs::slots
