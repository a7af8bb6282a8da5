/*
 * Takes the client into a slot game and back to the lobby, as a chain of coroutines that share one
 * cancellation token per opening. Open looks the game up, starts the session and waits behind a
 * loading screen while memory is freed, jackpots and tooltip data are prepared and the provider
 * loads; only then does ShowGame replace that screen. Events from the unified loader and the
 * player arrive beside this chain: a recovery holds it back through _recovery, and a fatal failure
 * leads to the lobby once the callback of its error report runs. Leaving during loading, or a
 * restart, cancels the token.
 */
#include "client/features/slots/session/impl/slot_game_loader.h"

#include <utility>

#include "api/games/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/progress/main_thread_progress_reporter.h"
#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/debug/wistle_model.h"
#include "client/core/device/disk_usage.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpots/jackpot_update_service.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/lobby/lobby_preload_command.h"
#include "client/features/native_slots/tolvar_assets_download_exception.h"
#include "client/features/native_slots/tolvar_libraries_prewarm_operation_factory.h"
#include "client/features/slots/bet_up_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/slot_exception.h"
#include "client/features/slots/services/in_game_jackpots_storage.h"
#include "client/features/slots/session/game_preloader_payload.h"
#include "client/features/slots/session/impl/quellstar_bet_configuration_factory.h"
#include "client/features/slots/session/slot_game_loader_exception.h"
#include "client/features/slots/tolvar/custom_tolvar_asset_pack_provider.h"
#include "client/features/slots/unified_player.h"
#include "client/features/zarnel/spin_to_win_next_gen_errors.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/root_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/assets/assets.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs::slots {
namespace {

constexpr std::int64_t kBytesPerMegabyte = 1'000'000;
constexpr std::int64_t kRequiredMegabytes = 100;
constexpr const char* kPrewarmFlag = "feature_tolvar_libraries_prewarm";

// Exactly 100,000,000 usable bytes pass, as a megabyte is decimal here. With 99,999,999 it throws,
// and the message says 99MB because the division truncates.
void CheckFreeStorage() {
  const std::int64_t usable = device::DiskUsage::Instance().GetUsableSpace(Platform::Get<Folders>().Persistent);
  if (usable >= kRequiredMegabytes * kBytesPerMegabyte) return;
  throw IoException(Format("Available disc space {0}MB is less then a minimum required {1}MB",
                           usable / kBytesPerMegabyte, kRequiredMegabytes));
}

// The first match wins, so a failure that matches both types counts as a failed download. Any
// IoException that gets here maps to full storage, not only the one from CheckFreeStorage.
errors::Error ErrorFor(const std::exception_ptr& failure) {
  if (As<native_slots::TolvarAssetsDownloadException>(failure)) return errors::AssetError::GenericAssetError();
  if (As<IoException>(failure)) return errors::AssetError::DeviceStorageFull();
  return errors::GameError::UnhandledGameError();
}

}  // namespace

SlotGameLoader::SlotGameLoader() {
  _restartManager.RestartOccured += {this, &SlotGameLoader::Reset};
  _unifiedGameLoader.RecoveryStarted += {this, &SlotGameLoader::OnRecoveryStarted};
  _unifiedGameLoader.RecoveryFinished += {this, &SlotGameLoader::OnRecoveryFinished};
  _unifiedPlayer.ErrorOccured += {this, &SlotGameLoader::OnFailure};
}

// Does not wait for the game. A new source is needed because a cancelled one would end the new
// opening at its first check. Clearing _hasFailed makes an error callback left over from the
// previous game do nothing.
void SlotGameLoader::StartOpening(int gameId, bool loadAssetsBeforeShowingTheLoadingScreen) {
  _hasFailed = false;
  _opening = CancellationSource();
  Spawn(Open(gameId, loadAssetsBeforeShowingTheLoadingScreen, _opening.Token()));
}

// Most of the waits below cannot be cancelled. So the token is checked after each of them: a cancelled opening must not
// change the client that has moved on.
Task<> SlotGameLoader::Open(int gameId, bool loadAssetsBeforeShowingTheLoadingScreen, CancellationToken token) {
  const Game game = _gamesStorage.GetGameDataByGameId(gameId);
  if (!game) {
    // Nothing has been started yet, so this way out leaves the session and _hasFailed alone. The
    // exception is not thrown, only attached to the report, whose callback comes from the restart
    // manager.
    const auto missing =
        std::make_exception_ptr(SlotGameLoaderException(Format("Game data is null for gameId {0}", gameId)));
    _errorReporter.Report(errors::GameError::UnhandledGameError().CloneWithException(missing),
                          _restartManager.RestartAction());
    co_return;
  }

  // LoadExpandedAssets takes a reference, which keeps the artwork in memory for the loading screen. The guard's target
  // is the container, so it does nothing if the client is destroyed meanwhile.
  const std::string& spriteSheet = game->ProviderData->SpritesheetName;
  // Runs on every way out after this line: shown, failed or cancelled. The capture by reference
  // holds because game and spriteSheet are declared earlier in this frame and so outlive the
  // guard.
  const ScopeGuard releaseArtwork(Action(&_container, [&] { _tilesAssetLoader.RemoveReference(spriteSheet); }));
  try {
    _wistleModel.StartMeasurement(debug::IWistleModel::kLobbyToSlotDescriptor);
    // The first branch keeps the old session untouched until the artwork is there, and a failed
    // load ends the opening. In the second the load is not awaited, so the loading screen can open
    // before the artwork has arrived.
    if (loadAssetsBeforeShowingTheLoadingScreen) {
      co_await _tilesAssetLoader.LoadExpandedAssets(spriteSheet);
      token.ThrowIfCancelled();
    } else {
      Spawn(_tilesAssetLoader.LoadExpandedAssets(spriteSheet));
    }
    StartSession(gameId);
    _interactionAnalyticsModel.StartRecording(
        Format("{0}: {1}, {2}", "QS_GameEnter", game->ProviderData->InternalName, gameId));
    co_await LoadBehindLoadingScreen(LoadDataOf(*game), token);
    // Needs no check of its own as long as LoadBehindLoadingScreen ends with one. A new wait in
    // between would need another.
    ShowGame();
  } catch (...) {
    // A cancelled provider may fail in any way, and the player is no longer waiting for this game.
    if (token.IsCancelled()) {
      Log::Warn(this, "{0}", FullTextOf(std::current_exception()));
    } else {
      OnFailure(std::current_exception());
    }
  }
}

// The reset goes first, so that it cannot undo the new id. Since Open gets here only with a game
// that was found, a missing one never becomes the game that ReloadGame opens.
void SlotGameLoader::StartSession(int gameId) {
  _session.Reset();
  _session.SetGameId(gameId);
  _lobbyModel.SetLastPlayedGameId(gameId);
  _lastGameId = gameId;
  // Set for every opening, wherever the player came from. It is what makes the daily missions
  // count for the starting bet.
  _betConfigurationFactory.IsLoadingFromMissionView = true;
}

// GameId comes from the provider's data, SetGameId from the game set's, which the storage uses as
// the tile id. Several tiles can carry the same GameId, so the two must not be swapped.
GameLoadData SlotGameLoader::LoadDataOf(api::games::IGameData& game) const {
  api::games::IProviderGameData& provider = *game.ProviderData;
  GameLoadData data{.ProviderType = provider.Provider,
                    .IsLandscape = provider.DisplayMode == api::games::DisplayModeEnum::Landscape,
                    .GameId = provider.GameId,
                    .SetGameId = game.GameSetData->SetGameId,
                    .InternalName = provider.InternalName};
  if (_assetPackProvider.IsOverrideMeridialConfigSupported() && !_assetPackProvider.AssetPackId().empty()) {
    data.OverrideTolvarGameAssetId = _assetPackProvider.AssetPackId();
  }
  return data;
}

Task<> SlotGameLoader::LoadBehindLoadingScreen(GameLoadData data, CancellationToken token) {
  // A recovery left from an earlier opening has to go before loading starts, or Load would wait
  // for it.
  _recovery.reset();
  // Shared by the loading screen's payload and by the sink given to Load, so that each value the
  // loader reports reaches the bar.
  const auto progress = Make<bindings::BindableProperty<float>>();
  _prewarmFactory.SetEnablePrewarm(_featureFlagsModel.IsFeatureEnabled(kPrewarmFlag));
  co_await _rootViewManager.OpenGamePreloader(
      std::make_shared<GamePreloaderPayload>(GamePreloaderPayload{data.GameId, data.InternalName, progress}),
      data.IsLandscape);
  token.ThrowIfCancelled();

  co_await MakeRoomForGame(token);
  co_await FollowJackpotsOf(data.GameId, token);
  co_await RequestBetTooltip(data.GameId, token);
  co_await Load(data, [progress](float value) { progress->Set(value); }, token);

  co_await Assets::Current().UnloadUnused();
  // Load has disposed of its reporter by now, so no late value can replace this one. The extra
  // frame lets the full bar appear before ShowGame. The last check covers both waits above it.
  progress->Set(1);
  co_await NextFrame();
  token.ThrowIfCancelled();
}

Task<> SlotGameLoader::MakeRoomForGame(CancellationToken token) {
  co_await Assets::Current().UnloadUnused();
  token.ThrowIfCancelled();
  // Checked before the old player is destroyed: on a full device the exception leaves that player
  // in place.
  CheckFreeStorage();
  co_await _unifiedPlayer.Destroy();
  token.ThrowIfCancelled();
}

Task<> SlotGameLoader::FollowJackpotsOf(int gameId, CancellationToken token) {
  co_await _jackpotUpdateService.Initialise();
  token.ThrowIfCancelled();
  // Stopping first ends the updates of whatever was followed before. No wait separates these three
  // calls, so a cancelled opening makes either all of them or none.
  _jackpotUpdateService.StopJackpotUpdates();
  _jackpotUpdateService.StartJackpotUpdatesForGame(gameId);
  _inGameJackpotsStorage.SetGameId(gameId);
}

// The game screen shows one of two tooltips. The game opens without the spin-to-win settings, but not without the
// bet-up tiers.
Task<> SlotGameLoader::RequestBetTooltip(int gameId, CancellationToken token) {
  if (!_spinToWinModel.FeatureFlagEnabled()) {
    // Two statements, so that this coroutine does not hold the promise while it waits.
    const Task<> tiers = ToTask(_betUpModel.RequestTiers(), token);
    co_await tiers;
  } else {
    try {
      co_await _spinToWinModel.RequestToolTipSettings(gameId, token);
    } catch (const OperationCancelledException&) {
      // If it was the opening that was cancelled, the check below ends it.
    } catch (...) {
      // The exception goes no further than this silent report, and the opening continues if its
      // token is still valid.
      const auto error = zarnel::SpinToWinNextGenErrors::RequestSpinToWinTooltipSettingsApiException();
      _errorReporter.ReportNewRelicHandledException(error.CloneWithException(std::current_exception()),
                                                    errors::ErrorSeverity::Silent);
    }
  }
  token.ThrowIfCancelled();
}

Task<> SlotGameLoader::Load(GameLoadData data, ProgressSink progress, CancellationToken token) {
  const MainThreadProgressReporter reporter(std::move(progress));
  // A report that a worker thread queued late would move the bar backwards.
  const ScopeGuard stopReports([&] { reporter.Dispose(); });
  co_await _unifiedGameLoader.Load(std::move(data), {this, &SlotGameLoader::OnGameDataLoaded}, reporter, token);
  token.ThrowIfCancelled();
  // Looked at only now, because OnRecoveryStarted can set it during the wait above. EndRecovery
  // completes the task and CancelOpening cancels it; a recovery that has already ended left the
  // field empty.
  if (_recovery) co_await _recovery->GetTask();
}

// Closing the popups also removes the recovery popup, which a successful recovery leaves open.
// LoadingSuccessful comes last, so its listeners run after the game's view was opened.
void SlotGameLoader::ShowGame() {
  _viewManager.CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  _rootViewManager.OpenGame();
  _wistleModel.EndMeasurement();
  _interactionAnalyticsModel.StopRecording();
  LoadingSuccessful();
}

// The response to a cancelled opening can still arrive, when the session is over.
void SlotGameLoader::OnGameDataLoaded(std::shared_ptr<ILoadGameResponse> response) {
  if (_session.IsActive()) _session.SetGameData(*response);
}

void SlotGameLoader::OnRecoveryStarted() {
  if (_opening.IsCancelled()) return;
  _viewManager.OpenView(views::ViewDefinitions::GameRecoveryPopup);
  // A repeated start keeps the existing source, since Load may already be waiting for its task. A
  // new one would leave that wait without an end.
  if (!_recovery) _recovery.emplace();
}

// A failed recovery does not stop the opening. It only delays EndRecovery until the callback of
// the error report runs, and then the game is shown after all.
void SlotGameLoader::OnRecoveryFinished(const RecoveryResult& result) {
  if (_opening.IsCancelled()) return;
  if (result.IsSuccessful) return EndRecovery();
  _viewManager.CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  _errorReporter.Report(errors::GameError::RecoveryFailed().CloneWithException(result.Exception),
                        {this, &SlotGameLoader::EndRecovery});
}

void SlotGameLoader::EndRecovery() {
  // The field is emptied before the result is set, so code that resumes at once sees no recovery,
  // and a second call does nothing.
  if (const auto recovery = std::exchange(_recovery, std::nullopt)) recovery->TrySetResult();
}

void SlotGameLoader::OnFailure(std::exception_ptr failure) {
  Log::Warn(this, "{0}", FullTextOf(failure));
  if (As<INonFatalSlotException>(failure) || IsCancellation(failure)) return;
  // Set before the report, because LeaveFailedGame, its callback, does nothing while the flag is
  // false.
  _hasFailed = true;
  _errorReporter.Report(ErrorFor(failure).CloneWithException(failure), {this, &SlotGameLoader::LeaveFailedGame});
  LoadingFailed();
}

// The callback of another error may already have left the game or opened it again.
void SlotGameLoader::LeaveFailedGame() {
  if (_hasFailed) Spawn(ExitGameAndOpenLobby());
}

void SlotGameLoader::ExitGame() {
  // The player can press the game's home button, or an error popup's, and the back key at once.
  if (_isLeaving || _rootViewManager.CurrentState() == views::RootViewState::LobbyPreloader) return;
  PrepareExit();
  Spawn(_rootViewManager.OpenLobbyPreloader());
}

// ExitGame can tell from the lobby preloader's state that the client is leaving. This way out does
// not open that preloader, so _isLeaving takes its place until the command ends, and the guard
// clears it even if the command throws.
Task<> SlotGameLoader::ExitGameAndOpenLobby() {
  PrepareExit();
  _isLeaving = true;
  const ScopeGuard left([this] { _isLeaving = false; });
  co_await _lobbyPreloadCommand.Execute(true);
}

void SlotGameLoader::PrepareExit() {
  _hasFailed = false;
  // A player can fail while its game still loads. That opening would later show the game instead of the lobby.
  if (_rootViewManager.CurrentState() == views::RootViewState::GamePreloader) CancelOpening();
  _wistleModel.StartMeasurement(debug::IWistleModel::kSlotToLobbyDescriptor);
  // Ends the session before ExitFinished, so that its listeners do not find the old game still
  // running.
  _session.Reset();
  ExitFinished();
}

// The token goes first: Load can resume as soon as the recovery is cancelled, and the catch in
// Open must then find the token cancelled. Without the second step Load would go on waiting, since
// the recovery's task does not watch the token.
void SlotGameLoader::CancelOpening() {
  _opening.Cancel();
  if (const auto recovery = std::exchange(_recovery, std::nullopt)) recovery->TrySetCancelled();
}

// Runs when the client restarts. The opening is cancelled before the player is destroyed, so that
// it stops at its next check instead of going on to show a game.
void SlotGameLoader::Reset() {
  CancelOpening();
  _lastGameId = 0;
  _session.Reset();
  Spawn(_unifiedPlayer.Destroy());
}

}  // namespace qs::slots
