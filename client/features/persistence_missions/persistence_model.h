#pragma once

#include <memory>
#include <vector>

#include "base/collections/bindable_property.h"

namespace qs::missions {
struct Mission;
}

namespace qs::persistence_missions {

// The missions that progress while a slot is played.
class IPersistenceModel {
 public:
  using MissionPtr = std::shared_ptr<missions::Mission>;

  virtual ~IPersistenceModel() = default;

  // The bar of the open game has shown the last objective of this mission.
  Event<MissionPtr> PersistenceMissionCompleted;

  // The running missions, the lab-overdrive mission first. The list lasts as long as the model, and its contents
  // change.
  virtual const std::vector<MissionPtr>& AllActivePersistenceMissions() const = 0;
  // The mission of the open game, or null. A push that only reports progress keeps the mission, so it notifies nobody.
  virtual collections::IBindableProperty<MissionPtr>& CurrentPersistenceMission() = 0;
  // Raises PersistenceMissionCompleted. Pass a copy, so that listeners keep the mission as it was completed.
  virtual void ReportMissionCompleted(MissionPtr mission) = 0;

  virtual void SetCurrentGameId(int gameId) = 0;
  // The game's screen has closed. The game is remembered until the lobby opens.
  virtual void SetCurrentGameClosed() = 0;
  // Forgets which game was open. The current mission stays.
  virtual void ResetCurrentPersistenceGame() = 0;
};

}  // namespace qs::persistence_missions
