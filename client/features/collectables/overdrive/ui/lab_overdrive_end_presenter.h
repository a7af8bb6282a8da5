/*
 * Runs the popup that ends the event. Both the continue button and the close button lead to
 * CloseView, which records the acceptance, requests the missions and then lets the base class
 * close the popup. Disposal tells the model that a popup may be offered again.
 */
#pragma once

#include "client/features/collectables/overdrive/impl/lab_overdrive_model.h"
#include "client/features/missions/missions_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::collectables {

class LabOverdriveEndView final : public views::BaseClosableView {
 public:
  Ref<Button> ContinueButton{"_continueButton"};
};

// However the player leaves the popup, he has accepted that the event is over.
class LabOverdriveEndPresenter final : public views::BaseClosablePresenter<LabOverdriveEndView> {
 public:
  void Initialize() override {
    View().ContinueButton->Clicked += {this, &LabOverdriveEndPresenter::CloseView};
    View().CloseClicked += {this, &LabOverdriveEndPresenter::CloseView};
  }
  // Does not ask whether CloseView ran, so the call follows an accepted end too.
  void Dispose() override { _model.OfferPopupAgain(); }

 protected:
  void CloseView() override {
    _model.LabOverdriveEndAccepted();
    // The promise is dropped on purpose of speed: the popup closes without waiting for the
    // missions.
    _missions.GetMissionsPromise();
    BaseClosablePresenter::CloseView();
  }

 private:
  LabOverdriveModel& _model = Inject<LabOverdriveModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
};

}  // namespace qs::collectables
