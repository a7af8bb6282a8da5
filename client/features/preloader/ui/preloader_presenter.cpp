/*
 * Takes the client through its loading phases in a fixed order and moves the bar as they finish.
 * The work comes from the slots of the loading order: awaited slots go through Run and WhileShown,
 * which hold the sequence once Dispose has cancelled _shown, while launched ones run beside it.
 * Failures reach StartLoading as exceptions. An ordinary one gets the general start error there,
 * and a cancellation means that the error has been dealt with already. TrackTask wraps the larger
 * steps and records how they ended.
 */
#include "client/features/preloader/ui/preloader_presenter.h"

#include <algorithm>

#include "base/log/log.h"
#include "base/progress/main_thread_progress_reporter.h"
#include "base/progress/progress_aggregator.h"
#include "base/when_all.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/loading_funnel_insights_model.h"
#include "client/core/app/application_model.h"
#include "client/core/app/background_restart_manager.h"
#include "client/core/device/disk_usage.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/utils/disk_utility.h"
#include "client/features/preloader/application_loaded_command.h"
#include "client/features/preloader/impl/start_failures.h"
#include "client/features/preloader/impl/unless_cancelled.h"
#include "client/features/preloader/sign_in_preloader_command.h"
#include "client/features/preloader/trigger_asset_downloads_command.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/waits.h"

namespace qs::preloader {
namespace {

using errors::AssetError;
using errors::Error;

// Positions of the bar from 0 to 1, in the order in which the steps reach them. They must keep
// rising, or the bar would jump back. The lobby downloads fill the wide stretch from 0.10 to 0.95.
constexpr float kStarLoadingProgress = 0.01f;
constexpr float kInitReceivedProgress = 0.02f;
constexpr float kDownloadLocaleAssetsProgress = 0.03f;
constexpr float kInitializeNoticesProgress = 0.04f;
constexpr float kCheckGdprProgress = 0.05f;
constexpr float kCheckIdfaProgress = 0.06f;
constexpr float kAuthenticateToCloudProgress = 0.07f;
constexpr float kStartupModelsProgress = 0.08f;
constexpr float kInitialiseJackpotsProgress = 0.09f;
constexpr float kDownloadLobbyAssetsStartProgress = 0.10f;
constexpr float kDownloadLobbyAssetsEndProgress = 0.95f;
constexpr float kDownloadFeatureSkinsProgress = 0.96f;
constexpr float kWaitForGamesDataProgress = 0.97f;
constexpr float kCheckSignInStatusProgress = 0.98f;
constexpr float kGetGameTilesProgress = 0.99f;
constexpr float kFinishLoadingProgress = 1;

constexpr float kLobbyDownloadWeight = 0.25f;
constexpr std::int64_t kMinimumFreeMBsOfSpace = 50;

// Exactly 50 is enough, 49 is not.
bool HasEnoughEmptyStorageToRunTheGame() { return utils::DiskUtility().FreeSpace() >= kMinimumFreeMBsOfSpace; }

}  // namespace

PreloaderPresenter::PreloaderPresenter() : _failures(_container.Create<StartFailures>()) {}

void PreloaderPresenter::Initialize() {
  // Paired with the unblocking in Dispose, so the block lasts as long as this screen.
  _backgroundRestartManager.BlockRestartInBackground();
  UpdateProgress(kStarLoadingProgress);
  View().ReportLocalisationLoaded(false);
}

void PreloaderPresenter::Dispose() {
  _backgroundRestartManager.UnblockRestartInBackground();
  // From here on WhileShown tasks stay pending and UpdateProgress leaves the view alone.
  _shown.Cancel();
}

void PreloaderPresenter::OnTransitionInFinished() {
  Engine::Current().SetTimeScale(1);
  Log::Info(this, "Available disk space: {0}", device::DiskUsage::Instance().FreeSpace());
  if (!HasEnoughEmptyStorageToRunTheGame()) {
    // Returns before StartLoading, so no loading step runs on a full device.
    return _failures->ThrowError(AssetError::DeviceStorageFull,
                                 std::make_exception_ptr(IoException("Device storage is full")));
  }
  TrackTask("Application Preloader", StartLoading()).Ignore();  // a failure is already shown to the player
}

Task<> PreloaderPresenter::StartLoading() {
  try {
    co_await TrackTask("StartApplication", StartApplication());
    co_await Run(_order.Analytics);
    _interactions.StartRecording("QS_LoadingFunnel");
    co_await Connect();
    co_await AskThePlayer();
    co_await StartFeatures();
    co_await PrepareLobby();
    // Lets a frame pass with the bar at 1 before the screen closes.
    co_await WhileShown(NextFrame());
    _interactions.StopRecording();
    co_await _applicationLoaded.Execute();  // closes this screen
  } catch (const OperationCancelledException&) {
    Log::Info(this, "Loading sequence has been canceled");
    // Shows nothing, as the step that cancelled has already handled its error. Rethrowing lets
    // TrackTask record the loading as failed.
    throw;
  } catch (...) {
    _failures->ThrowError(Error::ApplicationStart, std::current_exception());
    throw;
  }
}

Task<> PreloaderPresenter::Connect() {
  co_await Run(_order.Connections);
  UpdateProgress(kInitReceivedProgress);
  // Not awaited, so a slow or failing device info slot doesn't hold up the locale assets.
  Launch(_order.DeviceInfo);
  co_await TrackTask("DownloadLocaleAssets", OrShow(AssetError::GenericAssetError, DownloadLocaleAssets()));
  Spawn(DownloadFixedJackpotTickers());
  UpdateProgress(kDownloadLocaleAssetsProgress);
}

Task<> PreloaderPresenter::AskThePlayer() {
  co_await Run(_order.PlayerNotices);
  UpdateProgress(kInitializeNoticesProgress);
  co_await Run(_order.GdprStatus);
  UpdateProgress(kCheckGdprProgress);
  // Other platforms skip this step, and their bar goes from 0.05 straight to 0.07.
  if (_device.Facts.Platform != RuntimePlatform::IPhone) co_return;
  co_await Run(_order.IdfaStatus);
  UpdateProgress(kCheckIdfaProgress);
}

Task<> PreloaderPresenter::StartFeatures() {
  co_await Run(_order.CloudAuthentication);
  UpdateProgress(kAuthenticateToCloudProgress);
  co_await Run(_order.Services);
  Launch(_order.StartupModels);
  co_await Run(_order.Tutorials);
  // Executed here and again after the jackpots, so the command has to cope with two calls in one
  // loading.
  _triggerAssetDownloads.Execute();
  UpdateProgress(kStartupModelsProgress);
  co_await Run(_order.Games);
  co_await TrackTask("InitializeJackpots", OrShow(Error::ApplicationStart, Run(_order.Jackpots)));
  UpdateProgress(kInitialiseJackpotsProgress);
  _triggerAssetDownloads.Execute();
}

Task<> PreloaderPresenter::PrepareLobby() {
  co_await TrackTask("LoadLobbyAssets", DownloadLobbyAssets());
  UpdateProgress(kDownloadLobbyAssetsEndProgress);
  co_await Run(_order.FeatureSkins);
  UpdateProgress(kDownloadFeatureSkinsProgress);
  co_await Run(_order.GameTileGroups);
  UpdateProgress(kWaitForGamesDataProgress);
  co_await WhileShown(_signIn.Execute());
  UpdateProgress(kCheckSignInStatusProgress);
  co_await Run(_order.LobbyTiles);
  UpdateProgress(kGetGameTilesProgress);
  UpdateProgress(kFinishLoadingProgress);
}

Task<> PreloaderPresenter::StartApplication() {
  Log::Info(this, "Starting Application");
  std::exception_ptr failure;
  try {
    co_return co_await WhileShown(_applicationModel.Startup());
  } catch (...) {
    // The exception is kept for later because C++ allows no co_await inside a catch block. The
    // remote config is loaded before the failure is handled, and the cancellation then keeps
    // StartLoading from showing the general error as well.
    failure = std::current_exception();
  }
  co_await WhileShown(_failures->LoadRemoteConfig());
  _failures->OnStartApplicationFailed(failure);
  throw OperationCancelledException();
}

Task<> PreloaderPresenter::DownloadLocaleAssets() {
  Log::Info(this, "DownloadLocaleAssets");
  co_await Run(_order.LocaleAssets);
  View().ReportLocalisationLoaded(true);
}

// This task may outlive the screen.
Task<> PreloaderPresenter::DownloadFixedJackpotTickers() {
  Log::Info(this, "DownloadFixedJackpotTickers");
  try {
    for (const auto& each : _order.FixedJackpotTickers.Slots()) {
      // Calls the work directly instead of through Run, so closing the screen doesn't leave it
      // pending. The first failure skips the remaining tickers and is only logged.
      if (each.IsFilled) co_await each.Value(_container, nullptr);
    }
  } catch (...) {
    Log::Warn(this, "Fixed jackpot tickers download failed: {0}", std::current_exception());
  }
}

Task<> PreloaderPresenter::DownloadLobbyAssets() {
  ProgressAggregator progress(MainThreadProgressReporter({this, &PreloaderPresenter::OnDownloadProgress}));
  std::vector<Task<>> downloads;
  for (const auto& each : _order.LobbyDownloads.Slots()) {
    if (!each.IsFilled) continue;
    // Each filled slot is tracked under its own name and reports into the shared aggregator with
    // the same weight.
    downloads.push_back(TrackTask(std::string(each.Name), Run(each.Value, progress.Add(kLobbyDownloadWeight))));
  }
  co_await OrShow(AssetError::GenericAssetError, WhenAll(std::move(downloads)));
  // Outside OrShow, so a failure here is shown as the general start error, not as an asset error.
  co_await Run(_order.AfterLobbyDownloads);
}

void PreloaderPresenter::OnDownloadProgress(float share) {
  constexpr float kRange = kDownloadLobbyAssetsEndProgress - kDownloadLobbyAssetsStartProgress;
  // Maps the share of the downloads onto their stretch of the bar: 0.5 gives 0.10 + 0.5 * 0.85 =
  // 0.525. The clamp keeps the bar inside the stretch.
  UpdateProgress(kDownloadLobbyAssetsStartProgress + std::clamp(share, 0.0f, 1.0f) * kRange);
}

Task<> PreloaderPresenter::Run(const LoadingSlots& slots) {
  for (const auto& each : slots.Slots()) {
    // These slots get a null progress sink, so their work must accept one. A failure ends the
    // loop, and later slots don't run.
    if (each.IsFilled) co_await Run(each.Value, nullptr);
  }
}

Task<> PreloaderPresenter::Run(LoadingWork work, ProgressSink progress) {
  co_await WhileShown(work(_container, std::move(progress)));
}

void PreloaderPresenter::Launch(const LoadingSlots& slots) {
  // Starts every filled slot without waiting, and without WhileShown, so the work isn't tied to
  // this screen.
  slots.ForEachFilled([this](const LoadingWork& work) { Spawn(work(_container, nullptr)); });
}

Task<> PreloaderPresenter::WhileShown(Task<> step) { return UnlessCancelled(_shown.Token(), std::move(step)); }

Task<> PreloaderPresenter::OrShow(errors::CataloguedError error, Task<> step) {
  try {
    co_await step;
  } catch (...) {
    _failures->ThrowError(error, std::current_exception());
    // Replaces the original exception, so that StartLoading doesn't show a second error for the
    // same failure.
    throw OperationCancelledException();
  }
}

// Success and failure both stop the tracking, and a failure is passed on unchanged. A task left
// pending by a closed screen gets no stop.
Task<> PreloaderPresenter::TrackTask(std::string name, Task<> task) {
  _funnel.StartTracking(name);
  try {
    co_await task;
  } catch (...) {
    _funnel.StopTracking(name, false, MessageOf(std::current_exception()));
    throw;
  }
  _funnel.StopTracking(name, true);
  Log::Info(this, "{0} completed", name);
}

void PreloaderPresenter::UpdateProgress(float progress) {
  // Downloads can still report after Dispose, when the view must no longer be touched.
  if (!_shown.IsCancelled()) View().UpdateProgress(progress);
}

}  // namespace qs::preloader
