/*
 * Adds two debug commands for mission notifications. One erases what the client remembers about
 * the last premium mission it announced, and the other feeds a mission progress push from a file
 * into the data router. Each command class lists its command in Describe and is registered through
 * a constant at the end.
 */
#include "api/missions/records.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/debug/debug_command.h"
#include "client/core/debug/fake_push_notification_publisher.h"
#include "client/core/utils/json_helper.h"
#include "client/features/missions/notifications/impl/premium_mission_notification_manager.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::missions {
namespace {

class PremiumMissionsDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    commands.Add("ClearPremiumMissionsPersistentStore", this,
                 &PremiumMissionsDebugCommand::ClearPremiumMissionsPersistentStore,
                 {.Description = "Announces the current premium mission again"});
  }

 private:
  void ClearPremiumMissionsPersistentStore() {
    // Without the key the manager reads an empty entry, so it reports a premium mission as not
    // seen. The command queues no notification itself.
    _store.RemoveKey(PremiumMissionNotificationManager::PremiumMissionAvailableShownKey);
  }

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
};

class MissionChaseDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    commands.Add("PublishFakeMissionChaseProgress", this, &MissionChaseDebugCommand::PublishFakeMissionChaseProgress);
  }

 private:
  void PublishFakeMissionChaseProgress() {
    // The first type is the record to build from the file, the second the contract under which
    // subscribers receive it.
    PublishFakeFaye<api::missions::MissionProgressPush, api::missions::IMissionProgressPush>(
        "mission_progress_fake_faye.json");
  }
  // Handled as if the backend had pushed the file, which comes with the application.
  template <class TRecord, class TContract>
  void PublishFakeFaye(const std::string& name) {
    debug::FakePushNotificationPublisher::PublishFakeFayeWithRawData<TRecord, TContract>(
        _dataRouter, utils::JSonHelper::LoadJson(JoinPath(Platform::Get<Folders>().StreamingAssets, name)));
  }

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

// Nothing refers to these constants by name. They are there for what their construction does at
// program start, so do not remove them as unused.
const debug::DebugCommandClass<PremiumMissionsDebugCommand> kPremiumMissionsCommands;
const debug::DebugCommandClass<MissionChaseDebugCommand> kMissionChaseCommands;

}  // namespace
}  // namespace qs::missions
