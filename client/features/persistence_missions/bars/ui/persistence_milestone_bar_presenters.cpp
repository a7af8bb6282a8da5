/*
 * Fits the shared mission bar presenter to two bars, which differ in what they listen to and in
 * what they hand to the popup command. One watches the frenzy and passes no callback; the portrait
 * one watches the player and passes a callback that folds its bar.
 */
#include "client/features/persistence_missions/bars/ui/persistence_milestone_bar_presenters.h"

#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"
#include "client/features/persistence_missions/open_persistence_game_popup_command.h"
#include "client/features/persistence_missions/persistence_slot_view_model.h"
#include "client/features/slots/unified_player.h"

namespace qs::persistence_missions {

void PersistenceV3BarPresenter::Initialize() {
  MissionBarPresenter::Initialize();
  LabOverdrive.StateChanged += {this, &PersistenceV3BarPresenter::OnLabOverdriveUpdated};
}

void PersistenceV3BarPresenter::OpenPopup(const MissionPtr& mission) {
  OpenPopupCommand.Execute(PersistenceSlotViewModel{mission, nullptr});
}

// The frenzy's mission ends with it.
void PersistenceV3BarPresenter::OnLabOverdriveUpdated() {
  // Any state but Active counts as ended. The missions are fetched again only if the bar still
  // shows the frenzy's mission and the model still has one.
  if (missions::LabOverdriveMissionExtensions::IsPersistentLabOverdrive(CurrentMission()) &&
      LabOverdrive.State() != collectables::LabOverdriveState::Active && LabOverdrive.PersistentLabOverdriveMission()) {
    Missions.GetMissionsPromise();
  }
}

void PersistencePortraitBarPresenter::Initialize() {
  MissionBarPresenter::Initialize();
  Player.PlayStarted += {this, [this] { View().SetButtonBlockState(true); }};
  Player.PlayEnded += {this, [this] { View().SetButtonBlockState(false); }};
}

void PersistencePortraitBarPresenter::OpenPopup(const MissionPtr& mission) {
  // The callback may come late or twice: SwitchToLittleBar does nothing once the bar is folded or
  // hidden.
  OpenPopupCommand.Execute(
      PersistenceSlotViewModel{mission, {&View(), &PersistencePortraitBarView::SwitchToLittleBar}});
}

}  // namespace qs::persistence_missions
