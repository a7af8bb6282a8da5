#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "api/event_server/forward.h"
#include "base/container.h"
#include "base/object.h"
#include "base/task.h"

namespace qs::app {
struct ApplicationConfigurationStorage;
}
namespace qs::liveops {
class ILiveOpsApi;
class ILiveOpsRewardCollectionReporter;
}  // namespace qs::liveops

namespace qs::whack_a_mole {

class EventDataModel;

// Sends what the player does to the event server, and gives its answers to the data model.
class GameServer final : public Object {
 public:
  // With the stage as it is after the hit.
  Task<> Play(std::string action);
  Task<> SaveStage();
  Task<> ResetSavedStage(std::int64_t id);
  Task<> Trade(std::int64_t collectibleId);
  Task<> ResetEvent();
  Task<> Refresh();
  // Collects the waiting reward and refreshes the event, unless it has ended.
  Task<> Collect(bool hasEventEnded);

 private:
  Task<> Save(std::int64_t stageId, std::string data);

  EventDataModel& _model = Inject<EventDataModel>();
  liveops::ILiveOpsApi& _api = Inject<liveops::ILiveOpsApi>();
  liveops::ILiveOpsRewardCollectionReporter& _rewards = Inject<liveops::ILiveOpsRewardCollectionReporter>();
  const app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
};

}  // namespace qs::whack_a_mole
