/*
 * Declares the presenter between the lobby widget and the models of the daily spin. Its handlers
 * share one piece of state, the flag for a covered hint, and ask the injected models for the rest.
 */
#pragma once

#include "client/features/daily_spin/daily_respin_model.h"
#include "client/features/daily_spin/widget/ui/daily_supreme_spin_widget_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class ITopbarModel;
}

namespace qs::daily_spin {

class IDailyRespinTutorial;
class IDailySupremeSpinAnalyticsModel;
class IDailySupremeSpinModel;
class IOpenDailySupremeSpinCommand;

class DailySupremeSpinWidgetPresenter final : public views::BasePresenter<DailySupremeSpinWidgetView> {
 public:
  void Initialize() override;

 private:
  // The argument has no name because availability is read from the model. OnTopBarUpdated can
  // therefore call this with a dummy value.
  void OnFeatureUpdated(bool);
  void OnTopBarUpdated(bool isEnabled);
  void OnRespinSwitched();
  // The new state is ignored too: HasRespin decides about the panel, and the hint is left to
  // OnRespinSwitched.
  void OnRespinUpdate(DailyRespinState) { ShowDiamondsPanel(); }
  void OnClicked();
  void ShowDiamondsPanel() { View().SetDiamondsPanelVisible(_respin.HasRespin()); }

  // A popup has opened over the hint, so it is shown again afterwards.
  bool _isHintCovered = false;

  IDailySupremeSpinModel& _model = Inject<IDailySupremeSpinModel>();
  IDailyRespinModel& _respin = Inject<IDailyRespinModel>();
  IDailyRespinTutorial& _respinTutorial = Inject<IDailyRespinTutorial>();
  IDailySupremeSpinAnalyticsModel& _analytics = Inject<IDailySupremeSpinAnalyticsModel>();
  IOpenDailySupremeSpinCommand& _open = Inject<IOpenDailySupremeSpinCommand>();
  app::ITopbarModel& _topbar = Inject<app::ITopbarModel>();
};

}  // namespace qs::daily_spin
