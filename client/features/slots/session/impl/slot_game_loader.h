/*
 * Declares the loader that opens games, reloads them and leaves them for the lobby. The public
 * openings differ only in the game id and in whether the artwork is awaited, and all of them go
 * through StartOpening; both exits go through PrepareExit. The injected services do the actual
 * work, while the few fields at the end link the coroutine of the current opening with the event
 * handlers that run beside it.
 */
#pragma once

#include <exception>
#include <memory>
#include <optional>

#include "base/completion_source.h"
#include "base/container.h"
#include "client/features/slots/player/game_loader.h"
#include "client/features/slots/slot_game_loader.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IFeatureFlagsModel;
class IRestartManager;
}  // namespace qs::app
namespace qs::debug {
class IWistleModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::jackpots {
class IJackpotUpdateService;
}
namespace qs::lobby {
class IGameTilesAssetLoader;
class ILobbyModel;
class ILobbyPreloadCommand;
}  // namespace qs::lobby
namespace qs::native_slots {
class ITolvarLibrariesPrewarmOperationFactory;
}
namespace qs::views {
class IQuellstarViewManager;
class IRootViewManager;
}  // namespace qs::views
namespace qs::zarnel {
class ISpinToWinNextGenModel;
}

namespace qs::slots {

namespace tolvar {
class ICustomTolvarAssetPackProvider;
}
class IBetUpModel;
class IGamesStorage;
class IInGameJackpotsStorage;
class IMutableCurrentGameSession;
class IUnifiedPlayer;
class QuellstarBetConfigurationFactory;

// One object serves one opening after another, so state left by the last one has to be cleared.
// StartOpening renews _opening and _hasFailed, and LoadBehindLoadingScreen clears _recovery. A new
// field that describes an opening needs the same care.
class SlotGameLoader final : public Object, public ISlotGameLoader {
 public:
  SlotGameLoader();

  void ExitGame() override;
  Task<> ExitGameAndOpenLobby() override;
  // Opens the game whose session was started last, even if that game then failed to load.
  void ReloadGame() override { OpenGame(_lastGameId); }
  void OpenGame(int gameId) override { StartOpening(gameId, false); }
  // Waits for the artwork before the session changes and the loading screen opens, so the view
  // shown until then stays.
  void OpenGameFromAnotherLoader(int gameId) override { StartOpening(gameId, true); }

 private:
  using Game = std::shared_ptr<api::games::IGameData>;

  void StartOpening(int gameId, bool loadAssetsBeforeShowingTheLoadingScreen);
  // The token is a parameter because the next opening replaces _opening while this coroutine may
  // still be waiting. Reading the field instead would show it the state of the newer opening.
  Task<> Open(int gameId, bool loadAssetsBeforeShowingTheLoadingScreen, CancellationToken token);
  void StartSession(int gameId);
  GameLoadData LoadDataOf(api::games::IGameData& game) const;
  // The data is taken by value, so that the coroutine's frame owns it across the waits.
  Task<> LoadBehindLoadingScreen(GameLoadData data, CancellationToken token);
  Task<> MakeRoomForGame(CancellationToken token);
  Task<> FollowJackpotsOf(int gameId, CancellationToken token);
  Task<> RequestBetTooltip(int gameId, CancellationToken token);
  Task<> Load(GameLoadData data, ProgressSink progress, CancellationToken token);
  void ShowGame();

  void OnGameDataLoaded(std::shared_ptr<ILoadGameResponse> response);
  void OnRecoveryStarted();
  void OnRecoveryFinished(const RecoveryResult& result);
  void EndRecovery();
  // Called from the catch in Open and by the player's error event, so it can also run when no
  // opening is in progress.
  void OnFailure(std::exception_ptr failure);

  void LeaveFailedGame();
  void PrepareExit();
  void CancelOpening();
  void Reset();

  // Serves only as the target of the artwork guard in Open, which tells the guard whether the
  // client still exists.
  Container& _container = Inject<Container>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  views::IRootViewManager& _rootViewManager = Inject<views::IRootViewManager>();
  lobby::ILobbyModel& _lobbyModel = Inject<lobby::ILobbyModel>();
  QuellstarBetConfigurationFactory& _betConfigurationFactory = Inject<QuellstarBetConfigurationFactory>();
  IUnifiedGameLoader& _unifiedGameLoader = Inject<IUnifiedGameLoader>();
  IMutableCurrentGameSession& _session = Inject<IMutableCurrentGameSession>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  IGamesStorage& _gamesStorage = Inject<IGamesStorage>();
  IInGameJackpotsStorage& _inGameJackpotsStorage = Inject<IInGameJackpotsStorage>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  IUnifiedPlayer& _unifiedPlayer = Inject<IUnifiedPlayer>();
  IBetUpModel& _betUpModel = Inject<IBetUpModel>();
  debug::IWistleModel& _wistleModel = Inject<debug::IWistleModel>();
  lobby::ILobbyPreloadCommand& _lobbyPreloadCommand = Inject<lobby::ILobbyPreloadCommand>();
  analytics::IInteractionAnalyticsModel& _interactionAnalyticsModel = Inject<analytics::IInteractionAnalyticsModel>();
  native_slots::ITolvarLibrariesPrewarmOperationFactory& _prewarmFactory =
      Inject<native_slots::ITolvarLibrariesPrewarmOperationFactory>();
  tolvar::ICustomTolvarAssetPackProvider& _assetPackProvider = Inject<tolvar::ICustomTolvarAssetPackProvider>();
  app::IFeatureFlagsModel& _featureFlagsModel = Inject<app::IFeatureFlagsModel>();
  lobby::IGameTilesAssetLoader& _tilesAssetLoader = Inject<lobby::IGameTilesAssetLoader>();
  zarnel::ISpinToWinNextGenModel& _spinToWinModel = Inject<zarnel::ISpinToWinNextGenModel>();
  jackpots::IJackpotUpdateService& _jackpotUpdateService = Inject<jackpots::IJackpotUpdateService>();

  // Set by StartSession and read by ReloadGame. It is 0 before the first session and again after
  // Reset.
  int _lastGameId = 0;
  bool _hasFailed = false;                      // until the game is left or opened again
  bool _isLeaving = false;                      // without the lobby's loading screen
  CancellationSource _opening;                  // of the latest opening
  std::optional<CompletionSource<>> _recovery;  // set while an unfinished round keeps the game from being shown
};

}  // namespace qs::slots
