/*
 * Binds the session part of the slots feature and sets the order in which it starts. The first
 * table binds the storage, session, loader and service, installs the shared bindings among them,
 * and ends by resolving the service. The second table loads the catalogue through that service.
 * The provider loaders are created later than their bindings, when the models are initialised.
 */
#include "client/core/app/application_configuration_storage.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/slots/player/bindings.h"
#include "client/features/slots/services/bindings.h"
#include "client/features/slots/session/impl/current_game_session.h"
#include "client/features/slots/session/impl/exit_game_command.h"
#include "client/features/slots/session/impl/game_balance.h"
#include "client/features/slots/session/impl/games_storage.h"
#include "client/features/slots/session/impl/quellstar_bet_configuration_factory.h"
#include "client/features/slots/session/impl/slot_game_loader.h"
#include "client/features/slots/session/impl/slot_game_service.h"
#include "client/features/slots/session/slot_player_factory.h"
#include "client/features/slots/session/ui/game_preloader_presenter.h"
#include "client/features/slots/session/ui/slot_game_debug_presenter.h"
#include "client/features/slots/slot_analytics_model.h"

namespace qs::slots {
namespace {

// Registers the providers' loaders. It is a model, so that they are created after all features are bound.
class ProviderLoaders final : public Model {
 public:
  // Files each loader under its provider's enum value. The factory gets the container to create
  // them from, so the providers' own bindings must be complete by now. A further provider needs
  // its own line here.
  void Initialize() override {
    _unifiedGameLoader.SetProviderLoader(ProviderEnum::Tolvar, _factory.CreateTolvar(_container));
    _unifiedGameLoader.SetProviderLoader(ProviderEnum::Pellacor, _factory.CreatePellacor(_container));
    _unifiedGameLoader.SetProviderLoader(ProviderEnum::CrashGame, _factory.CreateCrashGame(_container));
  }

 private:
  Container& _container = Inject<Container>();
  IUnifiedGameLoader& _unifiedGameLoader = Inject<IUnifiedGameLoader>();
  SlotPlayerFactory& _factory = Inject<SlotPlayerFactory>();
};

// Binds what the games of all providers share. A provider's own classes are bound by its feature.
class SlotGameModuleInitialiser final : public Installer {
  void BindCommon() override {
    Container& container = GetContainer();
    // Resolves the configuration storage while the bindings are still being made, so that storage
    // must be available before this installer runs.
    BindSharedPlayer(container, container.Get<app::ApplicationConfigurationStorage>().DebugConsoleEnabled);
    BindSlotServices(container);
    Single<IGameBalanceProvider, GameBalance>();
    Single<IBetConfigurationFactory, QuellstarBetConfigurationFactory>();
    AllInterfaces<SlotAnalyticsModel>();
    container.Bind<SlotPlayerFactory>();
    // Bound as IInitialisable, so it is initialised with the other models and no class has to ask
    // for it by name.
    container.Bind<ProviderLoaders>().As<IInitialisable>();
    container.Bind<SlotGameDebugModel>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<GamePreloaderView, GamePreloaderPresenter>();
    binder.Bind<SlotGameDebugView, SlotGameDebugPresenter>();
  }
};

// The service must listen before the first init response arrives.
void StartSlotGameService(Container& container) { container.Resolve<ISlotGameService>(); }

// Awaits the service, so the loading step ends only when LoadGames has ended.
Task<> LoadCatalogue(ISlotGameService& service) { co_await service.LoadGames(); }

// The start comes last because resolving the service needs the bindings above it. Its result is
// dropped there, so the single binding has to keep the instance for later users.
const CompositionStep kSteps[] = {
    {"ExitGameCommand", BindTransient<IExitGameCommand, ExitGameCommand>},
    {"GamesStorage", BindSingle<IGamesStorage, GamesStorage>},
    {"CurrentGameSession", BindAllInterfaces<CurrentGameSession>},
    {"SlotGameModuleInitialiser", Install<SlotGameModuleInitialiser>},
    {"SlotGameLoader", BindSingle<ISlotGameLoader, SlotGameLoader>},
    {"SlotGameService", BindSingle<ISlotGameService, SlotGameService>},
    {"SlotGameServiceStart", StartSlotGameService},
};

// Without a stored catalogue, GamesStorage throws for the bet limits and CurrentGameSession
// rejects each game id, so the catalogue has to be loaded before a game opens.
const preloader::LoadingStep kLoadingSteps[] = {
    {"SlotGameService", preloader::With<ISlotGameService>(&LoadCatalogue)},
};

}  // namespace
}  // namespace qs::slots
