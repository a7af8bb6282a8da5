/*
 * Binds the classes of the crash game to the container, grouped by kind, so that they can be
 * injected into each other and found by the rest of the client through their interfaces.
 */
#include "api/crash_game/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crash/game/crash_game_debug_manager.h"
#include "client/features/crash/game/crash_game_event_provider.h"
#include "client/features/crash/game/crash_game_tutorial_manager.h"
#include "client/features/crash/game/impl/crash_game_free_game_model.h"
#include "client/features/crash/game/impl/crash_game_loader.h"
#include "client/features/crash/game/impl/crash_game_multiplier_table_provider.h"
#include "client/features/crash/game/impl/crash_game_rounds_provider.h"
#include "client/features/crash/game/impl/crash_game_service.h"
#include "client/features/crash/game/impl/crash_game_view_provider.h"
#include "client/features/crash/impl/crash_game_analytics_model.h"
#include "client/features/crash/impl/crash_game_model.h"
#include "client/features/crash/impl/open_crash_game_command.h"
#include "client/features/crash/ui/crash_game_notification_presenter.h"

namespace qs::crash {
namespace {

class CrashGameInstaller final : public Installer {
  void BindCommon() override {
    // QA's commands and the running game must meet at the same object, or an event raised on one
    // side would find no listener on the other.
    GetContainer().Bind<CrashGameDebugManager>();
    GetContainer().Bind<CrashGameEventProvider>();
    GetContainer().Bind<CrashGameTutorialManager>();
    GetContainer().Bind<CrashGameViewProvider>();
  }
  void BindApi() override { Single<api::crash_game::ICrashGameApi, api::crash_game::CrashGameApi>(); }
  void BindModels() override {
    Model<ICrashGameModel, CrashGameModel>();
    AllInterfaces<CrashGameAnalyticsModel>();
    // The loader injects this model by its class, for calls that ICrashGameFreeGameModel doesn't
    // offer, while others can ask for that interface.
    AllInterfaces<CrashGameFreeGameModel>();
    AllInterfaces<CrashGameRoundsProvider>();
  }
  void BindServices() override {
    GetContainer().Bind<CrashGameService>();
    GetContainer().Bind<CrashGameMultiplierTableProvider>();
    // The loader itself isn't bound, because it needs a canvas strategy that is known only when a
    // game is opened. The factory takes that and creates it.
    Single<slots::ICrashGameLoaderFactory, CrashGameLoaderFactory>();
  }
  void BindCommands() override { Transient<IOpenCrashGameCommand, OpenCrashGameCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CrashGameNotificationContainer, CrashGameNotificationPresenter>();
  }
};

// Nothing else here names the installer, so this constant is what adds it to the composition.
const CompositionStep kStep("CrashGameInstaller", Install<CrashGameInstaller>);

}  // namespace
}  // namespace qs::crash
