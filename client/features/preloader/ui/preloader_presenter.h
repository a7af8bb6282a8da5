#pragma once

#include <exception>
#include <memory>
#include <string>

#include "client/core/errors/error.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/preloader/ui/preloader_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs {
class IDevice;
}
namespace qs::analytics {
class IInteractionAnalyticsModel;
class ILoadingFunnelInsightsModel;
}  // namespace qs::analytics
namespace qs::app {
class IApplicationModel;
class IBackgroundRestartManager;
}  // namespace qs::app

namespace qs::preloader {

class IApplicationLoadedCommand;
class ISignInPreloaderCommand;
class ITriggerAssetDownloadsCommand;
class StartFailures;

// Takes the composed client to the lobby: runs the steps of the LoadingOrder and advances the bar. A step that has
// shown its own popup stops the loading with a cancellation.
class PreloaderPresenter final : public views::BasePresenter<PreloaderView> {
 public:
  PreloaderPresenter();

  void Initialize() override;
  void Dispose() override;

 private:
  void OnTransitionInFinished() override;

  Task<> StartLoading();
  Task<> Connect();
  Task<> AskThePlayer();
  Task<> StartFeatures();
  Task<> PrepareLobby();

  Task<> StartApplication();
  Task<> DownloadLocaleAssets();
  Task<> DownloadFixedJackpotTickers();
  Task<> DownloadLobbyAssets();
  void OnDownloadProgress(float share);

  // Runs the slots one after another.
  Task<> Run(const LoadingSlots& slots);
  Task<> Run(LoadingWork work, ProgressSink progress);
  void Launch(const LoadingSlots& slots);
  // The returned task never completes once the screen is closed.
  Task<> WhileShown(Task<> step);
  // If the step fails, shows the error and cancels the returned task.
  Task<> OrShow(errors::CataloguedError error, Task<> step);
  Task<> TrackTask(std::string name, Task<> task);
  void UpdateProgress(float progress);

  Container& _container = Inject<Container>();
  const LoadingOrder& _order = Inject<LoadingOrder>();
  IDevice& _device = Inject<IDevice>();
  app::IApplicationModel& _applicationModel = Inject<app::IApplicationModel>();
  app::IBackgroundRestartManager& _backgroundRestartManager = Inject<app::IBackgroundRestartManager>();
  analytics::ILoadingFunnelInsightsModel& _funnel = Inject<analytics::ILoadingFunnelInsightsModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  ITriggerAssetDownloadsCommand& _triggerAssetDownloads = Inject<ITriggerAssetDownloadsCommand>();
  ISignInPreloaderCommand& _signIn = Inject<ISignInPreloaderCommand>();
  IApplicationLoadedCommand& _applicationLoaded = Inject<IApplicationLoadedCommand>();
  const std::shared_ptr<StartFailures> _failures;
  CancellationSource _shown;
};

}  // namespace qs::preloader
