#pragma once

#include "base/task.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::jackpot_tower {

class JackpotTowerAnalyticsModel;
class JackpotTowerModel;

class JackpotTowerGiveUpConfirmationPopupView final : public views::BaseClosableView {
 public:
  Ref<Button> GiveUpButton{"_giveUpButton"};
  Ref<GameObject> LoadingSpinner{"_loadingSpinner"};

  // The player can neither give up nor go back while the spinner turns.
  void SetLoadingSpinner(bool isShown);
};

// Ends the run without its rewards, and closes the tower. Otherwise the player returns to the wrong door.
class JackpotTowerGiveUpConfirmationPopupPresenter final
    : public views::BaseClosablePresenter<JackpotTowerGiveUpConfirmationPopupView> {
 public:
  void Initialize() override;

 private:
  void OnBackButtonPressed() override;
  void ReturnToWrongDoor();
  void OnGiveUpConfirmed() { Spawn(GiveUp()); }
  Task<> GiveUp();

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  JackpotTowerAnalyticsModel& _analytics = Inject<JackpotTowerAnalyticsModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::jackpot_tower
