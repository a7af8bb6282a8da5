#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "api/missions/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/missions/mission.h"

namespace qs {
class IDevice;
}
namespace qs::api::missions {
class IMissionsApi;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::missions {

// The missions model's connection to the backend and the push channel. Keeps no state.
class IMissionsService {
 public:
  virtual ~IMissionsService() = default;

  // Raised after the wallets have received the balances of the push.
  Event<const std::shared_ptr<api::missions::IMissionProgressPush>&> MissionProgressUpdated;
  Event<int> GetMissionsTimeFrameUpdated;  // the refresh period in minutes, from the init data

  // Leaves out invalid missions. Fails as a whole if one mission is incomplete.
  virtual Task<MissionRequestResult> GetMissions(CancellationToken token = {}) = 0;
  virtual Task<> RetryMission(std::string missionInstanceId, CancellationToken token = {}) = 0;
  virtual Task<> ReplayMission(std::string missionInstanceId, int missionTemplateId, CancellationToken token = {}) = 0;
};

class MissionsService final : public Model, public IMissionsService {
 public:
  using Interfaces = TypeList<IMissionsService>;

  MissionsService();

  Task<MissionRequestResult> GetMissions(CancellationToken token) override;
  Task<> RetryMission(std::string missionInstanceId, CancellationToken token) override;
  Task<> ReplayMission(std::string missionInstanceId, int missionTemplateId, CancellationToken token) override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnMissionProgressReceived(const std::shared_ptr<api::missions::IMissionProgressPush>& push);

  api::missions::IMissionsApi& _api = Inject<api::missions::IMissionsApi>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  IDevice& _device = Inject<IDevice>();
};

}  // namespace qs::missions
