#pragma once

#include "api/journeys/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_journey_model.h"

namespace qs::tutorials {
class IJourneysModel;
class IJourneysService;
}  // namespace qs::tutorials

namespace qs::missions {

class MissionProgressPackJourneyModel final : public Model, public IMissionProgressPackJourneyModel {
 public:
  void Reset() override { _journey.reset(); }

  void Startup() override;
  bool CanExpiresSoonPopupBeShown() const override;
  Task<> SetExpireSoonPopupShown(CancellationToken token) override;

 private:
  tutorials::IJourneysService& _journeysService = Inject<tutorials::IJourneysService>();
  tutorials::IJourneysModel& _journeysModel = Inject<tutorials::IJourneysModel>();
  std::shared_ptr<api::journeys::IJourney> _journey;  // null if the player has none, or has been reminded
};

}  // namespace qs::missions
