/*
 * Declares the link between the pack model and the widget view. The handlers are private because
 * they are reached through the subscriptions that Initialize makes, and they pass their results on
 * by calling the view.
 */
#pragma once

#include <memory>

#include "client/features/missions/progress_pack/ui/mission_progress_pack_widget_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class ITimeManager;
class ITopbarModel;
class IUIStateModel;
}  // namespace qs::app
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::missions {

class IMissionProgressPackAnalyticsModel;
class IMissionProgressPackJourneyModel;
class IMissionProgressPackModel;
class IOpenMissionProgressPackMainViewCommand;
struct Objective;

// Also tells the player once, in the lobby, that the pack ends soon.
class MissionProgressPackWidgetPresenter final : public views::BasePresenter<MissionProgressPackWidgetView> {
 public:
  // Fills the view once before it subscribes to the model's events.
  void Initialize() override;

 private:
  void OnProgressPackUpdated();
  void OnObjectiveCompleted(const std::shared_ptr<Objective>& objective);
  void OnTimeChanged(float);
  void OnButtonClick();
  void OnTopBarEnabledChanged(bool isEnabled);

  // Either hides the widget or fills it completely and turns the time ticks on.
  void ConfigureView();
  void SetFirstIncompleteObjective();
  // From 0 to 100. Call SetFirstIncompleteObjective first if the objectives may have changed.
  float CalculateFirstIncompleteProgressPercent() const;
  void CheckIfProgressPackExpiresSoon();
  // Takes the token by value, since the coroutine still needs it after the caller has returned.
  Task<> ShowProgressPackExpiresSoon(CancellationToken token);

  IMissionProgressPackModel& _progressPackModel = Inject<IMissionProgressPackModel>();
  app::ITopbarModel& _topbarModel = Inject<app::ITopbarModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  IOpenMissionProgressPackMainViewCommand& _openCommand = Inject<IOpenMissionProgressPackMainViewCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  IMissionProgressPackJourneyModel& _journeyModel = Inject<IMissionProgressPackJourneyModel>();
  IMissionProgressPackAnalyticsModel& _analyticsModel = Inject<IMissionProgressPackAnalyticsModel>();
  views::IInteractionManager& _interactionManager = Inject<views::IInteractionManager>();

  // Matched with completed objectives by InstanceId, not by pointer.
  std::shared_ptr<Objective> _objective;  // null once all are completed
};

}  // namespace qs::missions
