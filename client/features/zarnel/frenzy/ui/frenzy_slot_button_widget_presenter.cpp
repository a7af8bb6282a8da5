/*
 * Shows the slot button with its countdown while a frenzy runs, and opens the web page when it is
 * tapped. A change of IsFrenzyActive runs UpdateButton, which restarts the alarm; the alarm then
 * calls UpdateTime every second. Spins only block the button and do not hide it.
 */
#include "client/features/zarnel/frenzy/ui/frenzy_slot_button_widget_presenter.h"

#include <utility>

#include "client/core/app/alarm_scheduler.h"
#include "client/features/slots/unified_player.h"
#include "client/features/web/url_navigation_service.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/frenzy/impl/extra_tiers_frenzy_analytics_model.h"

namespace qs::zarnel {

void FrenzySlotButtonWidgetPresenter::Initialize() {
  View().RedirectButtonClicked += {this, &FrenzySlotButtonWidgetPresenter::OnRedirectClicked};
  _player.SpinStarted += {this, [this](const auto&) { View().ToggleButtonInteraction(false); }};
  _player.SpinEnded += {this, [this](const auto&) { View().ToggleButtonInteraction(true); }};
  _frenzy.IsFrenzyActive().Bind(Action(this, &FrenzySlotButtonWidgetPresenter::UpdateButton));
}

void FrenzySlotButtonWidgetPresenter::UpdateButton() {
  // Stopped first, so that repeated changes never leave two alarms running and a hidden button has
  // none.
  StopCountdown();
  const bool isShown = _frenzy.IsFrenzySlotButtonActive().Value() && _frenzy.IsFrenzyActive().Value() &&
                       !_frenzy.FrenzySlotButtonRedirectUrl().empty();
  View().ToggleButtonWidget(isShown);
  if (!isShown) return;
  _countdown =
      _alarms.ScheduleRepeatAlarm(TimeSpan::FromSeconds(1), {this, &FrenzySlotButtonWidgetPresenter::UpdateTime});
  // Fills in the time at once instead of leaving it blank until the first tick.
  UpdateTime();
}

// The countdown goes on after the last second, because a spark can still prolong the frenzy.
void FrenzySlotButtonWidgetPresenter::UpdateTime() {
  const TimeSpan left = _frenzy.FrenzyTicketDuration();
  // Zero still counts as shown, and the button goes only below it. The widget is toggled only on a
  // change, so the ticks raise no needless status events.
  const bool isShown = left >= TimeSpan();
  if (isShown != View().IsSlotButtonActive()) View().ToggleButtonWidget(isShown);
  if (isShown) View().SetTimeRemaining(left);
}

void FrenzySlotButtonWidgetPresenter::StopCountdown() {
  // Empties the field before cancelling, so a second call does nothing.
  if (const auto countdown = std::exchange(_countdown, nullptr)) countdown->Cancel();
}

void FrenzySlotButtonWidgetPresenter::OnRedirectClicked() {
  const std::string url = _frenzy.FrenzySlotButtonRedirectUrl();
  _urlNavigation.OpenURL(url);
  _analytics.SendTierFrenzyDtcButtonClicked(url);
}

}  // namespace qs::zarnel
