/*
 * Translates between the backend's records and what the missions model works with. Requests turn
 * responses into missions or publish the records they contain on the data router. In the other
 * direction, init data and progress pushes come in from the router and go out as the service's own
 * events.
 */
#include "client/features/missions/impl/missions_service.h"

#include "api/init/records.h"
#include "api/missions/client.h"
#include "base/collection_utils.h"
#include "client/core/device/application_context.h"
#include "client/core/network/data_router.h"
#include "engine/device/device.h"

namespace qs::missions {

MissionsService::MissionsService() {
  // Subscribing in the constructor means that data published once the service exists is not
  // missed.
  _router.Subscribe<api::init::IInitData>({this, &MissionsService::OnInitData});
  _router.Subscribe<api::missions::IMissionProgressPush>({this, &MissionsService::OnMissionProgressReceived});
}

Task<MissionRequestResult> MissionsService::GetMissions(CancellationToken token) {
  const auto response =
      co_await _api.MissionsPost(AsString(_context.Platform()), _device.Facts.ApplicationVersion, token);
  auto missions = CreateConcreteListFromInterface<Mission>(response->Missions);
  std::erase_if(missions, [](const auto& mission) { return !mission->IsValid(); });
  co_return MissionRequestResult{std::move(missions)};
}

Task<> MissionsService::RetryMission(std::string missionInstanceId, CancellationToken token) {
  const auto response = co_await _api.MissionsRetryPost(missionInstanceId, token);
  // The response reaches the client only through the router; the caller just learns that the retry
  // is done.
  _router.Publish<api::shared::IPlayer>(response->User);
}

Task<> MissionsService::ReplayMission(std::string missionInstanceId, int missionTemplateId, CancellationToken token) {
  const auto response = co_await _api.MissionsReplayMissionPost(missionInstanceId, missionTemplateId, token);
  // The missions are optional in this response, and without them nothing is published.
  if (response->Missions) _router.Publish<network::RecordList<api::missions::IMission>>(*response->Missions);
}

void MissionsService::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  // Either section may be absent. The event is then not raised, and the model keeps the time frame
  // it has.
  if (!data->Settings || !data->Settings->Missions) return;
  GetMissionsTimeFrameUpdated(data->Settings->Missions->GetMissionsTimeframe);
}

void MissionsService::OnMissionProgressReceived(const std::shared_ptr<api::missions::IMissionProgressPush>& push) {
  // The event comes last, so the player and the objectives have been published before the missions
  // model reacts to the push.
  _router.Publish<api::shared::IPlayer>(push->User);
  if (push->Objectives) _router.Publish<network::RecordList<api::missions::IMissionObjective>>(*push->Objectives);
  MissionProgressUpdated(push);
}

}  // namespace qs::missions
