#pragma once

#include <memory>

#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IApplicationModel;
class ITimeManager;
}  // namespace qs::app

namespace qs::missions {

class IMissionsModel;
struct MissionObjectiveCompletionTime;

// Fetches the missions again when the time of an objective runs out, because only the backend knows what comes next.
class MissionTimedObjectivesModel final : public Model {
 public:
  void Initialize() override;
  void Reset() override;

 private:
  void OnMissionsUpdated();
  std::shared_ptr<const MissionObjectiveCompletionTime> FindEarliestEnd() const;
  void RefreshMissions();

  IMissionsModel& _missions = Inject<IMissionsModel>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
};

}  // namespace qs::missions
