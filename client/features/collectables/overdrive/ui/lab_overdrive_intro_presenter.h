/*
 * Pairs the intro popup with the presenter that starts the event. The view is filled once through
 * Configure, and its redeem button is the way to start. The presenter remembers in `_isStarting`
 * that a start was tried, which both blocks further taps and tells Dispose not to offer the popup
 * again.
 */
#pragma once

#include "base/task.h"
#include "client/features/collectables/overdrive/impl/lab_overdrive_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
}
namespace qs::seasons {
class IOpenSeasonsViewCommand;
}
namespace qs::views {
class IInteractionManager;
}

namespace qs::collectables {

// The event is about to start: how long it lasts, and how much more the rewards are worth.
class LabOverdriveIntroView final : public views::RootView {
 public:
  Ref<Text> MultiplierText{"_multiplierText"};
  Ref<Button> RedeemButton{"_redeemButton"};
  Ref<widgets::BaseDisplayTimer> Timer{"_timer"};

  // Works with a default event as well, which is what the presenter passes if the model has no
  // data.
  void Configure(const LabOverdriveEventData& event) {
    MultiplierText->SetText(event.MultiplierDisplayValue());
    Timer->SetTime(event.Duration);
  }
};

// Starts the event, then leads the player to its missions.
class LabOverdriveIntroPresenter final : public views::BasePresenter<LabOverdriveIntroView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnStartClicked();
  // Runs on after the popup has closed, so it has to check its token before it touches the view.
  Task<> StartEvent();
  // Reports without showing the player an error; the popup closes after a failed start as it does
  // after a successful one.
  void ReportFailure(std::exception_ptr failure);

  LabOverdriveModel& _model = Inject<LabOverdriveModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  // Stays true from the first tap until the presenter is gone.
  bool _isStarting = false;
};

}  // namespace qs::collectables
