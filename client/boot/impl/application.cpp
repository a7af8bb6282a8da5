/*
 * Starts the client, restarts it in place and shuts it down. Start checks the slots, binds
 * configuration and engine services into one container, composes the rest on top and runs the
 * startup command. A soft restart comes as two callbacks handed to the restart manager: TearDown
 * stops what is running and empties the views, then BeginAnew waits for old assets to go before it
 * resets and loads. The container outlives restarts, so configuration and engine bindings are made
 * once.
 */
#include "client/boot/application.h"

#include "base/disposable_promise.h"
#include "base/enum_name.h"
#include "base/json.h"
#include "client/boot/application_bootstrapper.h"
#include "client/boot/impl/log_set_up.h"
#include "client/boot/impl/restart_manager.h"
#include "client/boot/impl/slot_check.h"
#include "client/boot/impl/sprite_sheet_manager.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/application_model.h"
#include "client/core/app/application_startup_command.h"
#include "client/core/assets/delivery/skeleton_source.h"
#include "client/core/device/engine_helper.h"
#include "client/core/device/kernwell_singleton.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/utils/json_helper.h"
#include "client/core/utils/scheduling/main_thread_scheduler.h"
#include "client/core/wiring/composition.h"
#include "client/features/crm/crm_service.h"
#include "client/features/marketing/deep_link_provider.h"
#include "client/gui/views/grown_views.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/view_manager.h"
#include "engine/assets/assets.h"
#include "engine/engine.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/log/engine_log.h"
#include "engine/motion/tween.h"
#include "engine/platform.h"
#include "engine/scene/component_types.h"
#include "engine/scene/scene.h"
#include "engine/waits.h"

namespace qs::app {
namespace {

// A free function, so that the task does not keep the application alive while it waits.
Task<> RunWithoutOldAssets(CancellationToken token, Action action) {
  // Unloading waits for the frame to finish with the objects it still uses. The check after it
  // matters because a cancel can arrive while assets unload, and the action would then call into
  // an application that is gone.
  co_await AfterLateUpdate(token);
  co_await Assets::Current().UnloadUnused();
  token.ThrowIfCancelled();
  action();
}

void ShowStatisticsMonitor() {
  const auto original = ApplicationBootstrapper::StatisticsMonitorTemplate();
  if (original) Instantiate(*original, nullptr).SetName("Stats Monitor");
}

}  // namespace

Application::Application(Engine& engine)
    : _engine(engine),
      _container(Make<Container>()),
      _spriteSheets(Make<QsSpriteSheetManager>(engine)),
      _restartManager(
          Make<RestartManager>(Action(this, &Application::TearDown), Action(this, &Application::BeginAnew))) {}

Application::~Application() {
  // The pending restart goes first, because its action points at this object.
  _beginning.Cancel();
  if (_isComposed) ClearViewLayers();  // while the models that the presenters use still exist
  utils::ApplicationFacade::Clear();
}

void Application::Start() {
  CheckSlots(ClientSlots());
  Platform::BindTo(*_container);
  InjectComponentsFrom(_container);
  BindConfiguration();
  BindEngine();
  Compose();
  // Stays false if a step above throws, and the destructor then does not ask the container for
  // models.
  _isComposed = true;
  Load();
}

void Application::BindConfiguration() {
  const std::string path = JoinPath(Platform::Get<Folders>().StreamingAssets, "config.json");
  const Json data = utils::JSonHelper::LoadJsonToObject(path);
  // Needs only the debug flag from the raw JSON, so it is built before FromData and is in place
  // while the rest is parsed.
  _logs = std::make_unique<LogSetUp>(IsDebugConsoleEnabled(data));
  const auto configuration =
      std::make_shared<ApplicationConfigurationStorage>(ApplicationConfigurationStorage::FromData(data));
  if (configuration->DebugConsoleEnabled) ShowStatisticsMonitor();
  _container->Instance(configuration);
}

void Application::BindEngine() {
  GameObject& utilities = _engine.GetScene().Create("VantorUtilities");
  _container->Instance(Self(&utilities.Add<utils::MainThreadScheduler>())).As<utils::IMainThreadScheduler>();
  _container->Instance(Self(&utilities.Add<utils::VirtualEngine>()))
      .As<utils::IRoutineRunner, utils::IVirtualEngine, utils::IEngineLifecycle>();
  _container->Instance(Self(device::KernwellSingleton::GetEngineComponentSingletonObject<device::EngineHelper>(false)))
      .As<device::IEngineLifecycle, device::IEngineApplication>();
  _container->Instance(Self(&MainScene::Create()));
}

// Bindings come first, debug tools included, so that Initialize finds them. The restart manager is
// bound by hand before the steps run, but gets its analytics only once the models are initialised.
void Application::Compose() {
  _container->Instance(_restartManager).As<IRestartManager, IRestartNotifier>();
  _container->Instance(std::make_shared<assets::SkeletonSource>(views::GrowFromCatalogue));
  Composition::Bind(*_container);
  const auto& configuration = _container->Get<ApplicationConfigurationStorage>();
  WriteToEngineLog(LogKind::Warning, EnumName(configuration.EnvironmentType));  // the console of testers listens by now
  if (configuration.DebugConsoleEnabled) Composition::BindDebugTools(*_container);
  Composition::Initialize(*_container);
  _restartManager->Setup(_container->Get<analytics::IInteractionAnalyticsModel>());
  Composition::Start(*_container);
}

// The deep link test must stay ahead of ClearViewLayers, which lowers the flag that it reads.
// After that call a finished start would look like an unfinished one, and old links would survive.
void Application::TearDown() {
  // A start that did not get to the lobby, such as one that ended with a notice, leaves its links to the next one.
  if (_container->Get<IApplicationModel>().IsAppInitialized()) _container->Get<marketing::IDeepLinkProvider>().Clear();
  _engine.SetTimeScale(1);
  Tween::KillAll();
  DisposablePromiseWrapper::DisposeAll();
  _container->Get<crm::ICrmService>().ClearQueue();
  ClearViewLayers();
}

// The layers' listeners may fetch nothing from now on: the client quits, or the models are reset only after some
// frames, and the account may have changed.
void Application::ClearViewLayers() {
  // Lowered before the layers are cleared, so that a listener asking IsAppInitialized while its
  // view closes already gets false.
  _container->Get<IApplicationModel>().SetApplicationInitialized(false);
  for (views::IViewLayer* each : _container->Get<views::IViewManager>().Layers()) each->ClearLayer();
}

void Application::BeginAnew() {
  // A second restart during the wait replaces the first. The new source is needed because a
  // cancelled one stays cancelled and would stop the next task too.
  _beginning.Cancel();
  _beginning = CancellationSource();
  Spawn(RunWithoutOldAssets(_beginning.Token(), {this, &Application::ResetAndLoad}));
}

void Application::ResetAndLoad() {
  ClearViewLayers();  // a late response to the old run may have opened a view
  Composition::Reset(*_container);
  Load();
}

void Application::Load() { _container->Resolve<IApplicationStartupCommand>()->Execute(); }

}  // namespace qs::app
