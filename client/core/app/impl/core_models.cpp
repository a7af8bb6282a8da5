/*
 * Lists the steps that bind the core models and services of the app, without starting any
 * monitoring. Most entries bind an interface to its class through a template. The time manager and
 * the engine host are instead created as components on one shared scene object and registered as
 * ready instances.
 */
#include "client/core/app/impl/ab_test_model.h"
#include "client/core/app/impl/alarm_scheduler.h"
#include "client/core/app/impl/feature_flags_model.h"
#include "client/core/app/impl/persistent_store_model.h"
#include "client/core/app/impl/server_time_provider.h"
#include "client/core/app/impl/settings_factory.h"
#include "client/core/app/impl/time_manager.h"
#include "client/core/app/impl/topbar_model.h"
#include "client/core/app/impl/ui_state_model.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::app {
namespace {

void BindTimeManager(Container& container) {
  GameObject& object = Engine::Current().GetScene().Create("TimeManager");
  // Registered under its own class as well as the interface, since the engine host step looks it
  // up by class.
  container.Instance(Self(&object.Add<TimeManager>())).As<ITimeManager>();
}

// Shares the time manager's scene object, which lives as long as the client.
void BindEngineHost(Container& container) {
  GameObject& object = container.Get<TimeManager>().Owner();
  container.Instance(Self(&object.Add<utils::EngineHost>())).As<utils::IEngineHost>();
}

// Keep "TimeManager" before "EngineHost": the latter puts its component on the object that the
// former creates.
const CompositionStep kCoreModelsSteps[] = {
    {"ServerTimeProvider", BindModel<IServerTimeProvider, ServerTimeProvider>},
    {"ABTestModel", BindModel<IABTestModel, ABTestModel>},
    {"FeatureFlagsModel", BindModel<IFeatureFlagsModel, FeatureFlagsModel>},
    {"UIStateModel", BindModel<IUIStateModel, UIStateModel>},
    {"PersistentStoreModel", BindModel<IPersistentStoreModel, PersistentStoreModel>},
    {"AlarmScheduler", BindSingle<IAlarmScheduler, AlarmScheduler>},
    {"SettingsFactory", BindSingle<ISettingsFactory, SettingsFactory>},
    {"TimeManager", BindTimeManager},
    {"EngineHost", BindEngineHost},
    {"TopbarModel", BindModel<ITopbarModel, TopbarModel>},
};

}  // namespace
}  // namespace qs::app
