/*
 * Runs the deal button's animations, its countdown and its one-time warning that time is short.
 * Show() starts the repeating alert, while SetExpiry() updates the display and either warns at
 * once or sets a timer for the moment the limit is reached.
 */
#include "client/features/lobby/offers/deal_button_variant.h"

#include "client/core/utils/timing/timer.h"
#include "client/features/crm/crm_item.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::lobby::DealButtonInSlotVariant>;
template class qs::KnownComponent<qs::lobby::DealButtonLowTimeAnimationHelper>;

namespace qs::lobby {
namespace {

constexpr TimeSpan kLowTime{TimeSpan::kTicksPerHour};

}  // namespace

void DealButtonVariant::OnCreated() {
  // Show() sets the flag before it activates anything, so a button shown before this runs stays
  // visible.
  DealButton->Owner().SetActive(_isShown);
  TimerContainer->SetActive(false);
  ButtonAnimator->KeepsState = true;
}

void DealButtonVariant::Show() {
  _isShown = true;
  DealButton->Owner().SetActive(true);
  DealButton->Interactable = true;
  ButtonAnimator->SetTrigger("Start_Trigger");
  ToggleReels(true);
  if (_alertTimer) _alertTimer->Destroy();  // the button may be shown again without having been hidden
  if (DealButton->Owner().IsActiveInHierarchy()) {
    _alertTimer = utils::SetInterval(*this, {this, &DealButtonVariant::Alert}, static_cast<float>(*AlertInterval));
  }
}

void DealButtonVariant::Hide() {
  _isShown = false;
  DealButton->Interactable = false;
  DealButton->Owner().SetActive(false);
  ToggleReels(false);
}

void DealButtonVariant::SetExpiry(TimeSpan timeLeft) {
  if (timeLeft == crm::kNeverExpires || !Owner().IsActiveInHierarchy()) return;
  TimerContainer->SetActive(true);
  TimeDisplay->SetTime(timeLeft);
  if (timeLeft <= kLowTime) return InvokeTimeLowNotification();

  // Each new expiry replaces the earlier timer. With 90 minutes left, the timeout is 90 - 60 = 30
  // minutes, or 1800 seconds.
  if (_timeLowTimer) _timeLowTimer->Destroy();
  _timeLowTimer = utils::SetTimeout(*this, {this, &DealButtonVariant::InvokeTimeLowNotification},
                                    static_cast<float>((timeLeft - kLowTime).TotalSeconds()));
}

void DealButtonVariant::InvokeTimeLowNotification() {
  // Later calls stop here, so repeated expiry updates below the limit do not alert again.
  if (std::exchange(_timeLowInvoked, true)) return;
  Alert();
  TimeLowNotification.Invoke();
}

void DealButtonVariant::ToggleReels(bool isOn) {
  if (ReelAnimationView) ReelAnimationView->ToggleReelsAnimation(isOn);
}

void DealButtonInSlotVariant::Show() {
  DealButtonVariant::Show();
  ButtonAnimator->SetTrigger("StartInSlot_Trigger");
}

void DealButtonLowTimeAnimationHelper::SetLowTimeAnimationTrigger() {
  // Looked up on first use and then kept.
  if (!LowTimeAnimator) LowTimeAnimator = Owner().Get<Animator>();
  LowTimeAnimator->SetTrigger("TimeLow_Trigger");
}

}  // namespace qs::lobby
