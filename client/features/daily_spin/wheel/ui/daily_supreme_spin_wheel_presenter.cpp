/*
 * Feeds the wheel subview from the rewards and respin models and decides what a press of the spin
 * button does. Model events refill the segments or hand over a respin, while a timer subscription
 * shows the cooldown and frees the button when it runs out. A respin that is ready takes
 * precedence over the daily setup.
 */
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_presenter.h"

#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"

namespace qs::daily_spin {

void DailySupremeSpinWheelPresenter::Initialize() {
  _rewards.DailySpinUpdated += {this, &DailySupremeSpinWheelPresenter::ConfigureDailyWheel};
  _rewards.SupremeSpinUpdated += {this, &DailySupremeSpinWheelPresenter::ConfigureSupremeWheel};
  View().DailySpinClicked += {this, &DailySupremeSpinWheelPresenter::OnDailySpinClicked};
  View().OnSupremeSpinUnlocked += {this, &DailySupremeSpinWheelPresenter::GetSupremeWheelIndexFromId};
  _respin.RespinUpdate += {this, &DailySupremeSpinWheelPresenter::OnRespinUpdated};
  if (!_respin.IsRespinAvailable()) return ConfigureDailyWheel();
  View().ConfigureDailyWheel(_rewards.WheelBonusPrizes());
  // Passing false for the cooldown keeps the button active although time may be left; a press then
  // leads to RespinOffered.
  View().SetSpinButton(false, false);
}

// The next free spin can fall due while the player has still to decide about a respin's supreme wheel.
void DailySupremeSpinWheelPresenter::ConfigureDailyWheel() {
  if (_respin.IsRespinReady()) return;
  View().ConfigureDailyWheel(_rewards.WheelBonusPrizes());
  if (!_rewards.IsInCooldownPeriod()) return View().SetSpinButton(false, false);
  const bool isOnOffer = _model.IsMultiplierPurchaseAvailable();
  View().SetSpinButton(true, isOnOffer);
  if (isOnOffer) ConfigureSupremeWheel();
  // This can run several times in one cooldown, and removing the handler first keeps it subscribed
  // once.
  _timeManager.TimeChanged -= {this, &DailySupremeSpinWheelPresenter::UpdateViewTimer};
  _timeManager.TimeChanged += {this, &DailySupremeSpinWheelPresenter::UpdateViewTimer};
}

void DailySupremeSpinWheelPresenter::ConfigureSupremeWheel() {
  if (_rewards.Multipliers().empty()) return;
  View().ConfigureSupremeWheel(_rewards.Multipliers());
  View().SetMultiplierWheel();
}

// Returns nothing despite its name: the index goes to the view, which turns it into the angle
// where the supreme wheel will stop.
void DailySupremeSpinWheelPresenter::GetSupremeWheelIndexFromId(int multiplierId) {
  View().SetMultiplierSpinReady(_rewards.GetIndexOfMultiplier(multiplierId));
}

// The button is also active while a respin is on offer. Spinning then would cost diamonds without the player's consent.
void DailySupremeSpinWheelPresenter::OnDailySpinClicked() {
  // Only a span of exactly zero counts as due; a negative one would be taken for time left.
  CooldownLeft() == TimeSpan() ? View().StartSpin() : View().RespinOffered();
}

void DailySupremeSpinWheelPresenter::OnRespinUpdated(DailyRespinState state) {
  switch (state) {
    case DailyRespinState::RespinAvailable:
    case DailyRespinState::RespinReadyWaitingForCollection:
      return View().ConfigureRespinAvailable();
    case DailyRespinState::RespinReadyMultiplierEnabled:
      // These multipliers belong to the respin, not to the rewards model, and RespinData must be
      // set in this state.
      View().ConfigureSupremeWheel(_respin.RespinData()->Multipliers);
      return View().SetMultiplierWheel();
    case DailyRespinState::RespinReady:
      return View().ConfigureRespinReady(_respin.RespinData());
    default:
      return;
  }
}

void DailySupremeSpinWheelPresenter::UpdateViewTimer(float) {
  const TimeSpan timeLeft = CooldownLeft();
  if (timeLeft != TimeSpan()) return View().UpdateTimer(timeLeft);
  // The clock is not needed once the time is up; the next cooldown subscribes again through
  // ConfigureDailyWheel.
  _timeManager.TimeChanged -= {this, &DailySupremeSpinWheelPresenter::UpdateViewTimer};
  if (!_respin.IsRespinReady()) View().SetSpinButton(false, false);
}

TimeSpan DailySupremeSpinWheelPresenter::CooldownLeft() const {
  return _rewards.CooldownLeft(_serverTime.Time().Now());
}

}  // namespace qs::daily_spin
