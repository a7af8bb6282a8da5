/*
 * Brings the moles of a field up at random moments, plays their hits and reports both taps and
 * finished hits with the index of the hole. A tap by itself changes nothing in a mole; it answers
 * to PlayHitAnimation. The clips for a hit call back at their end, and from there HitCompleted
 * travels up to the field's own event.
 */
#include "client/features/minigames/whack_a_mole/ui/moles_field_view.h"

#include "base/log/log.h"
#include "engine/device/random.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {
namespace {

[[maybe_unused]] const bool kMolesAreScripted = [] {
  AnimatorScript::AddCall(AnimatorStimulus::Trigger("hide"), "HandleHideAnimationComplete");
  AnimatorScript::AddCall(AnimatorStimulus::Trigger("crash"), "HandleHelmetHitAnimationComplete");
  return true;
}();

}  // namespace

void MoleView::Show(const MoleConfig& config) {
  // A helmet that is already cracked is shown but no longer protects, so the next hit hides the
  // mole.
  _isProtected = config.HasHelmet && !config.IsHelmetCrashed;
  Helmet->Owner().SetActive(config.HasHelmet);
  Mole->SetActive(config.MoleActive);
  if (config.IsHelmetCrashed) Helmet->SetTrigger("crashed");
  SetUp(false);
  if (config.MoleActive) StartRoutine(PopUp());
}

// Taps start only after both waits, with the default settings 1.2 to 2.1 seconds after Show.
Routine MoleView::PopUp() {
  co_yield Wait::ForSeconds(Platform::Get<IRandom>().Real(MinPopTime, MaxPopTime));
  MoleAnimator->SetTrigger("show");
  co_yield Wait::ForSeconds(PopUpSeconds);
  SetUp(true);
}

void MoleView::SetUp(bool isUp) {
  _isUp = isUp;
  SetInteraction(_isInteractable);
}

// A tap needs both flags. They are kept apart so that a mole that comes up while interaction is
// off can be tapped as soon as it is on again.
void MoleView::SetInteraction(bool isInteractable) {
  _isInteractable = isInteractable;
  TapArea->Interactable = _isInteractable && _isUp;
}

void MoleView::PlayHitAnimation() {
  if (_isProtected) {
    _isProtected = false;
    MoleAnimator->SetTrigger("crash");
    Helmet->SetTrigger("crash");
  } else {
    MoleAnimator->SetTrigger("hide");
    // Taps end here, not with the clip, so a mole on its way down takes no second one.
    SetUp(false);
  }
}

void MoleView::RemoveMole() {
  Mole->SetActive(false);
  HitCompleted();
}

void MolesFieldView::Show(const std::vector<MoleConfig>& moles) {
  for (std::size_t i = 0; i < Moles.size(); ++i) {
    const int index = static_cast<int>(i);
    Moles[i]->TapArea->Clicked += {this, [this, index] {
                                     Log::Debug(this, "Mole button with index {0} was pressed", index);
                                     MolePressed(index);
                                   }};
    Moles[i]->HitCompleted += {this, [this, index] { MoleHitCompleted(index); }};
    // Throws if the list is shorter than the field; moles beyond the last hole are ignored.
    Moles[i]->Show(moles.at(i));
  }
}

void MolesFieldView::SetInteraction(bool isInteractable) {
  for (const auto& each : Moles) each->SetInteraction(isInteractable);
}

}  // namespace qs::whack_a_mole
