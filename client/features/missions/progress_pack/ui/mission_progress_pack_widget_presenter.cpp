/*
 * Feeds the progress pack widget from the pack model. A pack update sets up the whole view again,
 * a time tick refreshes only the countdown or hides the widget, and completing the shown objective
 * moves the bar on to the next one. _objective ties these paths together:
 * SetFirstIncompleteObjective chooses it, and the percentage and the completion check both read
 * it.
 */
#include "client/features/missions/progress_pack/ui/mission_progress_pack_widget_presenter.h"

#include <algorithm>

#include "client/core/app/time_manager.h"
#include "client/core/app/topbar_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_analytics_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_journey_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_model.h"
#include "client/features/missions/progress_pack/open_mission_progress_pack_main_view_command.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {

void MissionProgressPackWidgetPresenter::Initialize() {
  // With the feature off nothing is subscribed, so the view gets no calls from here at all.
  if (!_progressPackModel.IsFeatureEnabled()) return;
  OnProgressPackUpdated();
  _progressPackModel.ProgressPackUpdated += {this, &MissionProgressPackWidgetPresenter::OnProgressPackUpdated};
  _progressPackModel.ObjectiveCompleted += {this, &MissionProgressPackWidgetPresenter::OnObjectiveCompleted};
  View().ButtonClicked += {this, &MissionProgressPackWidgetPresenter::OnButtonClick};
  _topbarModel.IsEnabled().AddListenerAndCallIt({this, &MissionProgressPackWidgetPresenter::OnTopBarEnabledChanged});
}

void MissionProgressPackWidgetPresenter::OnProgressPackUpdated() {
  ConfigureView();
  CheckIfProgressPackExpiresSoon();
}

void MissionProgressPackWidgetPresenter::ConfigureView() {
  // Removed before anything else, so that repeated updates leave at most one subscription and a
  // pack that is not shown gets no ticks.
  _timeManager.TimeChanged -= {this, &MissionProgressPackWidgetPresenter::OnTimeChanged};
  if (!_progressPackModel.ShouldShowProgressPack()) return View().SetVisible(false);
  // Has to come before Configure, because the percentage is calculated from _objective.
  SetFirstIncompleteObjective();
  View().Configure({.UncollectedRewardsCount = _progressPackModel.UncollectedRewardsCount(),
                    .ProgressPercent = CalculateFirstIncompleteProgressPercent(),
                    .TimeLeft = _progressPackModel.GetTimeLeft()});
  View().ChangeEnabledState(_topbarModel.IsEnabled().Value());  // it is off if the widget was hidden
  _timeManager.TimeChanged += {this, &MissionProgressPackWidgetPresenter::OnTimeChanged};
}

void MissionProgressPackWidgetPresenter::SetFirstIncompleteObjective() {
  const ObjectiveList& objectives = _progressPackModel.CurrentProgressPack()->Objectives;
  const auto found = std::ranges::find_if_not(objectives, HasStatus(MissionObjectiveStatusType::Completed));
  // Null when the list is empty or holds only completed objectives.
  _objective = found == objectives.end() ? nullptr : *found;
}

float MissionProgressPackWidgetPresenter::CalculateFirstIncompleteProgressPercent() const {
  // With no objective left the bar stays full.
  if (!_objective) return 100;
  // The fraction is limited before scaling: 0.35 gives 35, and 1.2 gives 100.
  return std::clamp(MissionExtensions::CalculateMissionItemProgress(_objective), 0.0f, 1.0f) * 100;
}

void MissionProgressPackWidgetPresenter::OnTimeChanged(float) {
  if (!_progressPackModel.HasValidProgressPack()) {
    _timeManager.TimeChanged -= {this, &MissionProgressPackWidgetPresenter::OnTimeChanged};
    return View().SetVisible(false);
  }
  const TimeSpan timeLeft = _progressPackModel.GetTimeLeft();
  // Exactly zero still updates the timer; only a negative rest hides the widget. Later ticks may
  // repeat the call, which SetVisible ignores when nothing changes.
  if (timeLeft < TimeSpan()) {
    View().SetVisible(false);
  } else if (_progressPackModel.CanUpdateTimer()) {
    View().UpdateTime(timeLeft);
  }
}

void MissionProgressPackWidgetPresenter::OnObjectiveCompleted(const std::shared_ptr<Objective>& objective) {
  // The bar follows one objective, so completing a different one must not animate it.
  if (!_objective || objective->InstanceId != _objective->InstanceId) return;
  // Relies on the finished objective already having the status Completed, or the search would find
  // it again. If the next one stands at 0.4, the view gets 40; after the last one it gets 100.
  SetFirstIncompleteObjective();
  View().ProcessUpdateOnComplete(CalculateFirstIncompleteProgressPercent());
}

void MissionProgressPackWidgetPresenter::OnButtonClick() { _openCommand.Execute(); }

void MissionProgressPackWidgetPresenter::OnTopBarEnabledChanged(bool isEnabled) {
  // A hidden widget keeps its button disabled. ConfigureView reads the top bar's value when the
  // pack is shown again.
  if (_progressPackModel.ShouldShowProgressPack()) View().ChangeEnabledState(isEnabled);
}

void MissionProgressPackWidgetPresenter::CheckIfProgressPackExpiresSoon() {
  const auto state = _uiStateModel.State().Value();
  // The state can be empty, so it is tested before its fields are read.
  if (_progressPackModel.HasReminderTime() && _journeyModel.CanExpiresSoonPopupBeShown() &&
      _progressPackModel.ShouldShowReminder() && state && state->CanPopupsBeShown &&
      state->Location == app::UIState::Lobby) {
    Spawn(ShowProgressPackExpiresSoon(Token()));
  }
}

Task<> MissionProgressPackWidgetPresenter::ShowProgressPackExpiresSoon(CancellationToken token) {
  // Lives in the coroutine's frame, so it lasts across the wait below until the task ends.
  const views::LoadingProcess loading(_interactionManager, true);
  _analyticsModel.LogProgressPackNearlyExpiredPopupShown();
  co_await _journeyModel.SetExpireSoonPopupShown(token);
  // The token may be cancelled during the wait, and then no popup must open.
  if (!token.IsCancelled()) _viewManager.OpenView(views::ViewDefinitions::MissionProgressPackExpiresSoonPopup);
}

}  // namespace qs::missions
