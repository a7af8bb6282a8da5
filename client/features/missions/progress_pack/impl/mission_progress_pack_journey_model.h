#pragma once

#include "api/journeys/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_journey_model.h"
#include "client/features/tutorials/startup_tutorial.h"

namespace qs::tutorials {
class IJourneysModel;
}

namespace qs::missions {

class MissionProgressPackJourneyModel final : public Model,
                                              public IMissionProgressPackJourneyModel,
                                              public tutorials::IStartupTutorial {
 public:
  // The loading starts the feature before the journeys have arrived. As a startup tutorial, this one learns of them
  // too.
  using Interfaces = TypeList<IMissionProgressPackJourneyModel, tutorials::IStartupTutorial>;

  void Reset() override { _journey.reset(); }

  void Startup() override;
  bool CanExpiresSoonPopupBeShown() const override;
  Task<> SetExpireSoonPopupShown(CancellationToken token) override;

 private:
  tutorials::IJourneysModel& _journeysModel = Inject<tutorials::IJourneysModel>();
  std::shared_ptr<api::journeys::IJourney> _journey;  // null if the player has none, or has been reminded
};

}  // namespace qs::missions
