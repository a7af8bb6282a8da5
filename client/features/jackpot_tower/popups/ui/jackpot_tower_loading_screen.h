/*
 * Declares the loading screen whose presenter overrides OpenNextScreen to start OpenTower as a
 * task, which tries the entry command first and then uses the tower's status and the view manager
 * to choose the next view.
 */
#pragma once

#include "client/features/jackpot_tower/impl/jackpot_tower_payloads.h"
#include "client/gui/views/base_loading_screen_view.h"
#include "client/gui/views/loading_screen_presenter.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::jackpot_tower {

class JackpotTowerModel;
class OpenJackpotTowerEntryPopupCommand;

class JackpotTowerLoadingScreenView final : public views::BaseLoadingScreenView {};

// Waits for the tower's templates, then leads to the screen that fits the player's run.
class JackpotTowerLoadingScreenPresenter final
    : public views::LoadingScreenPresenter<JackpotTowerLoadingScreenView, JackpotTowerLoadingScreenPayload> {
  void OpenNextScreen() override { Spawn(OpenTower()); }
  // Handles a failure of the entry command itself, because OpenNextScreen does not await the task.
  Task<> OpenTower();

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  OpenJackpotTowerEntryPopupCommand& _openEntryPopup = Inject<OpenJackpotTowerEntryPopupCommand>();
};

}  // namespace qs::jackpot_tower
