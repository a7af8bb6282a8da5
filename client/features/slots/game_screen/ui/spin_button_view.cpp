/*
 * Tells a tap from a hold and shows one face at a time. A press sets _clickStamp; then either
 * OnUpdate sees that the hold is long enough, or the release decides. Whichever acts on the press
 * clears the stamp, so a press has at most one effect. SetState moves the handlers to the visible
 * face.
 */
#include "client/features/slots/game_screen/ui/spin_button_view.h"

#include <utility>

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::slots {
namespace {

[[maybe_unused]] const bool kHasFaceForEachState = AmendSkeleton<SpinButtonView>("_buttonByState", {.Count = 3}) &&
                                                   FinishSkeleton<SpinButtonView>([](SpinButtonView& view) {
                                                     // The first record is not set here and keeps the
                                                     // default of its State.
                                                     view.ButtonByState[1].State = BottomBarSpinState::FeatureSpin;
                                                     view.ButtonByState[2].State = BottomBarSpinState::Stop;
                                                   });

}  // namespace

void SpinButtonView::SetSpinButtonInteractable(bool interactable) {
  _isInteractable = interactable;
  RefreshInteractable();
}

void SpinButtonView::Rest() {
  ForgetPress();  // or its release would spin
  _rest.Begin();
  RefreshInteractable();
}

void SpinButtonView::RefreshInteractable() {
  // Both conditions count, so the end of a rest cannot enable a button that was disabled
  // meanwhile. Hidden faces are updated too, and are right when they appear.
  for (const auto& face : ButtonByState) face->Button->SetInteractable(_isInteractable && !_rest.IsOn());
}

void SpinButtonView::SetState(BottomBarSpinState state) {
  // A hidden face never gets its release, and the press would then count as a hold.
  if (_currentState && *_currentState->State != state) ForgetPress();
  for (const auto& face : ButtonByState) {
    // Removed from every face first, or setting the same state twice would subscribe twice and
    // handle each press twice.
    face->Button->ButtonDown -= {this, &SpinButtonView::OnButtonDown};
    face->Button->ButtonUp -= {this, &SpinButtonView::OnButtonUp};
    face->Button->ButtonLeft -= {this, &SpinButtonView::ForgetPress};
    face->Button->Owner().SetActive(false);
  }
  for (const auto& face : ButtonByState) {
    if (*face->State != state) continue;
    // Points into ButtonByState, so the record has to outlive its use here.
    _currentState = face.get();
    face->Button->Owner().SetActive(true);
    face->Button->ButtonDown += {this, &SpinButtonView::OnButtonDown};
    face->Button->ButtonUp += {this, &SpinButtonView::OnButtonUp};
    face->Button->ButtonLeft += {this, &SpinButtonView::ForgetPress};
  }
}

void SpinButtonView::SetPrimaryText(std::string text) {
  if (_currentState) _currentState->PrimaryText->SetText(std::move(text));
}

void SpinButtonView::SetSecondaryText(std::string text) {
  if (_currentState) _currentState->SecondaryText->SetText(std::move(text));
}

void SpinButtonView::OnButtonDown() { _clickStamp = DateTime::UtcNow(); }

void SpinButtonView::ForgetPress() { _clickStamp.reset(); }

void SpinButtonView::OnUpdate(float seconds) {
  // Stands before the early return, because a rest has to run out while nothing is pressed.
  if (_rest.Advance(seconds)) RefreshInteractable();
  if (!_clickStamp || !IsHeldLongEnough(*_clickStamp)) return;
  ForgetPress();  // or its release would stop auto spin again, or start it
  _currentState->Button->StopClick();
  AutoSpinToggled();
}

void SpinButtonView::OnButtonUp() {
  const auto clickStamp = std::exchange(_clickStamp, std::nullopt);
  // Empty if the press was refused, forgotten or already used by a hold.
  if (!clickStamp) return;
  // Tested again because the time may run out between the last update and the release. With a
  // limit of 1 second, 0.4 spins and 1.01 toggles auto spin.
  IsHeldLongEnough(*clickStamp) ? AutoSpinToggled() : SpinClicked();
}

bool SpinButtonView::IsHeldLongEnough(DateTime clickStamp) const {
  return (DateTime::UtcNow() - clickStamp).TotalSeconds() >= SecondsToAutoSpin;
}

}  // namespace qs::slots
