#pragma once

#include "base/task.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_payloads.h"
#include "client/gui/views/base_loading_screen_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::jackpot_tower {

class JackpotTowerModel;
class OpenJackpotTowerEntryPopupCommand;

class JackpotTowerLoadingScreenView final : public views::BaseLoadingScreenView {};

// Waits for the tower's templates, then leads to the screen that fits the player's run.
class JackpotTowerLoadingScreenPresenter final : public views::BasePresenter<JackpotTowerLoadingScreenView>,
                                                 public views::IPayloadReceiver<JackpotTowerLoadingScreenPayload> {
 public:
  void SetPayload(JackpotTowerLoadingScreenPayload payload) override { _payload = std::move(payload); }
  void Initialize() override;
  void Dispose() override;

 private:
  void ShowProgress(float progress);
  void OnSimulatedLoadingEnded() { Spawn(OpenTower()); }
  Task<> WaitForTemplates();
  Task<> OpenTower();

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  OpenJackpotTowerEntryPopupCommand& _openEntryPopup = Inject<OpenJackpotTowerEntryPopupCommand>();
  JackpotTowerLoadingScreenPayload _payload;
};

}  // namespace qs::jackpot_tower
