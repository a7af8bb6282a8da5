/*
 * Keeps the lobby widget in step with the daily spin, the respin and the top bar, and opens the
 * wheel on a click. Events serve as signals to read the models again, so the widget follows their
 * current state. The respin's hint is shown when that feature switches on, and once more if
 * something covered it.
 */
#include "client/features/daily_spin/widget/ui/daily_supreme_spin_widget_presenter.h"

#include <utility>

#include "client/core/app/topbar_model.h"
#include "client/features/daily_spin/daily_spin_tutorials.h"
#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/daily_spin/open_daily_supreme_spin_command.h"

namespace qs::daily_spin {

void DailySupremeSpinWidgetPresenter::Initialize() {
  _model.DailySpinAvailableUpdated += {this, &DailySupremeSpinWidgetPresenter::OnFeatureUpdated};
  // The immediate call also draws the first state of the widget, since OnTopBarUpdated runs
  // OnFeatureUpdated.
  _topbar.IsEnabled().AddListenerAndCallIt({this, &DailySupremeSpinWidgetPresenter::OnTopBarUpdated});
  _respin.IsFeatureEnabled().Bind({this, &DailySupremeSpinWidgetPresenter::OnRespinSwitched});
  _respin.RespinUpdate += {this, &DailySupremeSpinWidgetPresenter::OnRespinUpdate};
  View().OpenDailySpin += {this, &DailySupremeSpinWidgetPresenter::OnClicked};
  _respinTutorial.Startup();
}

void DailySupremeSpinWidgetPresenter::OnFeatureUpdated(bool) {
  if (!_model.IsDailySpinAvailable()) return View().HideWidget();
  View().SetWidgetVisible(_model.IsInCooldownPeriod());
  ShowDiamondsPanel();
}

void DailySupremeSpinWidgetPresenter::OnTopBarUpdated(bool isEnabled) {
  if (_model.IsDailySpinAvailable()) View().SetButtonInteractable(isEnabled);
  OnFeatureUpdated({});
  // A hint still showing when the top bar changes is remembered. Off sets the flag; the next on
  // shows the hint again and clears the flag through the exchange.
  _isHintCovered = _isHintCovered || View().IsTooltipShown();
  if (isEnabled && std::exchange(_isHintCovered, false)) View().ShowTooltip();
}

void DailySupremeSpinWidgetPresenter::OnRespinSwitched() {
  ShowDiamondsPanel();
  if (!_respin.IsRespinAvailable() || _respinTutorial.HasNoActiveJourney() || !View().IsVisible()) return;
  View().ShowTooltip();
  // If the top bar is off already, the hint starts out as covered and returns when the bar is
  // enabled.
  _isHintCovered = !_topbar.IsEnabled().Value();
  _respinTutorial.AdvanceRespinTooltip();
}

void DailySupremeSpinWidgetPresenter::OnClicked() {
  _analytics.LogDailySpinOpenedByWidget();
  _open.Execute();
}

}  // namespace qs::daily_spin
