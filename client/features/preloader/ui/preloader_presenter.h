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

// The road from the composed client to the lobby: walks the LoadingOrder and moves the bar. A step that has shown its
// own popup ends the walk with a cancellation.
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

  // One after the other.
  Task<> Run(const LoadingSlots& slots);
  Task<> Run(LoadingWork work, ProgressSink progress);
  void Launch(const LoadingSlots& slots);
  // Never ends once the screen has gone.
  Task<> WhileShown(Task<> step);
  // A failure of the step shows the error, and cancels.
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
