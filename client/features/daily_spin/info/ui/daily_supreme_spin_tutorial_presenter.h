#pragma once

#include "client/features/daily_spin/info/ui/daily_supreme_spin_tutorial_view.h"
#include "client/features/tutorials/journeys_tutorial.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::zarnel {
class IExtraTiersV2Model;
}

namespace qs::daily_spin {

class IDailySupremeSpinAnalyticsModel;
class IDailySupremeSpinModel;
class IDailySupremeSpinTutorial;

// The popup opens from the wheel's info button, or as the first step of the feature's journey. Only the close button
// ends that step: after the back key, the popup opens again.
class DailySupremeSpinTutorialPresenter final : public views::BaseClosablePresenter<DailySupremeSpinTutorialView>,
                                                public views::IPayloadReceiver<tutorials::JourneysTutorialViewModel> {
 public:
  void SetPayload(tutorials::JourneysTutorialViewModel step) override { _tutorialTriggered = step.IsTutorialTriggered; }
  void Initialize() override;

 private:
  void OnStepChanged(int page);
  void OnCloseButtonClicked();

  bool _tutorialTriggered = false;
  bool _isSupremeTutorial = false;  // whether the page with the odds is there
  int _currentStepIndex = DailySupremeSpinTutorialView::DefaultStepIndex;

  IDailySupremeSpinTutorial& _tutorial = Inject<IDailySupremeSpinTutorial>();
  IDailySupremeSpinModel& _model = Inject<IDailySupremeSpinModel>();
  zarnel::IExtraTiersV2Model& _extraTiers = Inject<zarnel::IExtraTiersV2Model>();
  IDailySupremeSpinAnalyticsModel& _analytics = Inject<IDailySupremeSpinAnalyticsModel>();
};

}  // namespace qs::daily_spin
