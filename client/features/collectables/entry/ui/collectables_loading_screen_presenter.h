/*
 * Runs the loading screen of the cards and holds the services that its two loads need. SetPayload
 * has to come before Initialize, because Initialize starts Load, and Load calls the payload's
 * callback at its end. Progress travels from the loads through _progress to UpdateProgress, and
 * from there to the panel.
 */
#pragma once

#include "base/progress/main_thread_progress_reporter.h"
#include "base/task.h"
#include "client/features/collectables/entry/ui/collectables_loading_screen_payload.h"
#include "client/features/collectables/entry/ui/collectables_loading_screen_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::collectables {

class ICollectablesModel;
class ICollectablesSeasonalAssetsDownloadManager;
class ICollectablesTrophiesModel;
class ICollectablesViewAssetsManager;

// Fetches the cards and the trophies, and loads the templates of their screens. The back key does not close it.
class CollectablesLoadingScreenPresenter final : public views::BasePresenter<CollectablesLoadingScreenView>,
                                                 public views::IPayloadReceiver<CollectablesLoadingScreenPayload> {
 public:
  void SetPayload(CollectablesLoadingScreenPayload payload) override { _payload = std::move(payload); }
  void Initialize() override;
  // UpdateProgress reaches into the view, so the reports have to end with it.
  void Dispose() override { _progress.Dispose(); }

 private:
  // It is spawned and not awaited, so it catches what the two loads throw.
  Task<> Load();
  Task<> LoadCards(ProgressSink progress);
  Task<> LoadTrophies(ProgressSink progress);
  // Gets the joint progress of both loads, not that of a single one.
  void UpdateProgress(float progress) { View().LoadingPanel->UpdateProgress(progress); }

  ICollectablesSeasonalAssetsDownloadManager& _seasonalAssets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesViewAssetsManager& _viewAssets = Inject<ICollectablesViewAssetsManager>();
  ICollectablesTrophiesModel& _trophies = Inject<ICollectablesTrophiesModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  // Load wraps it in an aggregator. UpdateProgress touches widgets, so the reports have to reach
  // it on the main thread.
  const MainThreadProgressReporter _progress{{this, &CollectablesLoadingScreenPresenter::UpdateProgress}};
  CollectablesLoadingScreenPayload _payload;
};

}  // namespace qs::collectables
